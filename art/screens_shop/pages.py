"""More pages of the activity centre: what an event is about, what it brings, and the way to it."""
from activities import PAGE, banner
from dialogs import laid
from parts import *
from quests import gauge, picture_in_row

DATES = ("2026-12-20 05:00", "2027-01-03 05:00")
ABOUT = (
    "Something is stirring between the hills. Whoever goes there these days finds more eggs than ever, and now and then one "
    "that glows like the rainbow. Take your whole team along!"
)


def page(kind, head, children, **fields):
    save_screen(kind, rect=PAGE, children=[node("Paper", fill(), [image(color="#DCEBFA", target=True)]), head, *children], **fields)


def about(rect, what=ABOUT, size=26, **fields):
    """Words of any length."""
    made = window(
        "About",
        rect,
        [known(text("Text", None, what, size, ink, wraps=True), **fields)],
        row(0, "UpperLeft", (16, 16, 12, 12), True, expandsWidth=True),
    )
    made["components"][0] = image("Panel/round16", well, target=True)
    return made


def way(rect, look="Main", what=None, size=32, name="Go", field="gotoBtn"):
    return known(button(name, rect, look, what or says("ui_go"), size=size), **{field: ""})


def announcement():
    page(
        "ActivityAnnoucementUI",
        banner("request_page", "The Glowing Trail", DATES, 264),
        [
            paper(
                "Card",
                fill(16, 16, 16, 240),
                [about(fill(20, 136, 20, 20), desc=""), way(at("d", 0, 24, 420, 92))],
            )
        ],
    )


def biweekly():
    """One page for three events; the class finds its parts by these names."""

    def phase(name, count, what, x, state=0):
        one = thing("Comn_BagItem", at("u", 0, 0, 96, 96), *what)
        one["children"].append(
            node(
                "CheckPoin",
                fill(),
                [image("Panel/round12", "#1F293799")],
                [picture("Sign", at("c", 0, 0, 52, 52), "Panel/check", color="#7EE08F")],
                active=state == 2,
            )
        )
        count_ = node(
            "Number",
            at("d", 0, 0, 110, 38),
            [image("Panel/switch", "#4B5B7A")],
            [text("PhaseNumber", fill(6, 0, 6, 0), count, 22, WHITE, "Center", bold=True, least=14)],
        )
        return node(
            name,
            {"anchorMin": [x, 0.5], "anchorMax": [x, 0.5], "offset": [0, 0], "sizeDelta": [110, 142]},
            [part("ButtonPlus")],
            [one, count_],
        )

    places = [
        phase(f"PhaseItem{i + 1}", count, what, x, state)
        for i, (count, what, x, state) in enumerate(
            (
                ("100", ("it00001", "50", "s"), 0.25, 2),
                ("500", ("it00001", "400", "s"), 0.62, 0),
            )
        )
    ]
    inner = node("Content", fill(), children=places)
    reward = known(
        node(
            "RewardGroup",
            across("d", 128, 236, 20, 20),
            [image("Panel/round16", well)],
            [
                text("RewardTitle", at("ul", 24, 14, 420, 40), "Rebate", 27, ink, bold=True),
                text("AmountCredited", at("ur", 24, 12, 320, 44), "320", 32, accent, "Right", bold=True),
                known(gauge("Scrollbar", across("d", 34, 28, 40, 90), 0.48), activityProgressScrollbar=""),
                known(node("ScrollView", fill(40, 6, 90, 60), children=[inner]), rewardContent="Content"),
            ],
        ),
        visibleRewardGroup="",
    )
    pattern = node("Pref", fill(), children=[known(phase("PhaseItem", "", (), 0.5), phaseItemTemplate="")], active=False)
    credit = known(
        node(
            "CountGroup",
            at("dl", 20, 24, 440, 88),
            [image("Panel/round16", "#FFE3A0"), row(12, "MiddleLeft", (18, 18, 0, 0))],
            [
                picture_in_row("Icon", "ItemIcon/it00001", 52),
                known(text("CountTitle", None, "Mobi you get back", 23, ink), countTitleText=""),
                known(text("CountText", None, "226", 34, ink, bold=True), countText=""),
            ],
        ),
        countGroup="",
    )
    page(
        "BiweeklyActivityUI",
        banner("spending_page", "Top-up Rebate", DATES, 240, ("bannerImage", "titleText", "startTimeText", "endTimeText")),
        [
            paper(
                "Card",
                fill(16, 16, 16, 216),
                [
                    about(fill(20, 378, 20, 16), "Part of your Mobi comes back when it ends.", 24, decText=""),
                    reward,
                    credit,
                    way(at("dr", 20, 24, 380, 88)),
                ],
            ),
            known(text("Left", at("ul", 32, 130, 620, 34), "", 22, WHITE, line=2.5), leftTimeText=""),
            pattern,
        ],
    )


def boss():
    head = banner("boss_serpent_page", "The Lantern Moth Wakes", DATES, 264, ("boss01Banner", "titleText", "startTimeText", "endTimeText"))
    others = []
    for i, art in ((2, "boss_seal"), (3, "boss_moth")):
        place = {**at("ur", 0, 0, 1464, 396), "scale": [2 / 3, 2 / 3, 1]}
        others.append(
            known(node(f"Picture{i}", place, [image(f"BannerImage/{art}_page", sliced=False)], active=i == 3), **{f"boss{i:02}Banner": ""})
        )
    head["children"][2:2] = others
    known(next(one for one in head["children"] if one["name"] == "Dates"), bannerTime="")
    drops = [known(thing("Drop", None, active=False), itemIcon="")] + [
        thing("Example", None, *one)
        for one in (
            ("it00001", "20", "s"),
            ("night_4", "1", "s"),
            ("it00002", "5K", "c"),
            ("it00301", "3", "a"),
            ("ore", "9", "c"),
            ("feather", "2", "b"),
            ("it00015", "1", "a"),
        )
    ]
    page(
        "BossActivityUI",
        head,
        [
            paper(
                "Card",
                fill(16, 16, 16, 240),
                [
                    about(fill(20, 272, 20, 16), size=24, decText=""),
                    text("What", at("dl", 24, 222, 400, 40), tr("ui_may_drop", "可能掉落", "What it may leave"), 25, ink, bold=True),
                    known(
                        node("Drops", across("d", 122, 96, 24, 24), [row(14, "MiddleLeft")], [laid(one, 96, 96) for one in drops]),
                        rewardGroup="",
                    ),
                    node(
                        "Tries",
                        at("dl", 20, 24, 200, 80),
                        [image("Panel/round16", "#FFE3A0")],
                        [known(text("Text", fill(12, 0, 12, 0), "3 left", 28, ink, "Center", bold=True, least=18), leftTimeText="")],
                    ),
                    way(at("dr", 370, 24, 320, 84), "Plain", tr("ui_ranking", "排行榜", "Ranking"), 28, "Rank", "rankBtn"),
                    way(at("dr", 20, 24, 334, 84)),
                ],
            )
        ],
    )


def adventures():
    """For all that is played against creatures. Which blocks are in sight depends on the event."""

    def friends(name, what, kinds, fields, title=None):
        icons = [known(beast("Pet", None, active=False), **{fields[2]: ""})] + [beast("Example", None, *one) for one in kinds]
        words_ = text("Title", None, what, 24, ink, bold=True)
        if title:
            known(words_, **{title: ""})
        return known(
            node(
                name,
                None,
                [image("Panel/round16", well), row(8, "UpperLeft", (16, 16, 10, 12), True), sized(-1, 142, [1, -1])],
                [words_, known(node("Pets", None, [row(12, "MiddleLeft")], [laid(one, 84, 84) for one in icons]), **{fields[1]: ""})],
            ),
            **{fields[0]: ""},
        )

    blocks = node(
        "Friends",
        None,
        [row(14, "UpperLeft", expandsWidth=True), sized(-1, 142)],
        [
            friends(
                "Main",
                "Stars of the season",
                ((8, "s"), (2, "s"), (12, "ss")),
                ("mainBeastGroupRoot", "mainBeastRoot", "mainBeastTemplate"),
                "mainBeastTitleText",
            ),
            friends(
                "Second",
                tr("ui_also_good", "也很合適", "Good friends, too"),
                ((1, "a"), (6, "a"), (9, "b")),
                ("secondBeastGroupRoot", "secondBeastRoot", "secondBeastTemplate"),
            ),
        ],
    )
    buff = known(
        node(
            "Buff",
            None,
            [image("Panel/round16", "#FFE3A0"), row(14, "MiddleLeft", (16, 16, 8, 8)), sized(-1, 80)],
            [
                known(picture_in_row("Icon", "Icon/star", 56), buffIcon=""),
                known(
                    laid(
                        text("Text", None, "Night creatures hit 20% harder and cannot be put to sleep.", 23, ink, wraps=True, least=16),
                        -1,
                        -1,
                        [1, -1],
                    ),
                    buffText="",
                ),
            ],
        ),
        buffGroupRoot="",
    )
    levels = known(
        node(
            "Levels",
            at("dl", 20, 24, 308, 84),
            [part("ToggleGroup")],
            [
                known(level("Normal", 0, tr("ui_normal", "普通", "Normal"), True), normalLevelToggle=""),
                known(level("Hard", 158, tr("ui_hard", "困難", "Hard"), False), hardLevelToggle=""),
            ],
        ),
        levelGroupRoot="",
    )
    words_ = about(
        None,
        "Six rounds against teams that nobody has met before. Each day brings a new rule, and the best of the season get a title.",
        24,
        contentText="",
    )
    words_["components"].append(sized(-1, 100, [-1, 1]))
    page(
        "PVEActivityUI",
        banner("rainbow_cup_page", "Rainbow Cup", DATES, 240, ("bannerImg", "titleText", "startTimeText", "endTimeText")),
        [
            paper(
                "Card",
                fill(16, 16, 16, 216),
                [
                    node("Blocks", fill(20, 126, 20, 18), [row(12, "UpperLeft", column=True, expandsWidth=True)], [words_, buff, blocks]),
                    levels,
                    way(at("dr", 344, 24, 260, 84), "Plain", tr("ui_ranking", "排行榜", "Ranking"), 27, "Rank", "rankBtn"),
                    way(at("dr", 20, 24, 310, 84)),
                ],
            )
        ],
    )


def level(name, x, what, isOn):
    open_ = node("Open", fill(), [image("Panel/row_chosen")], active=isOn)
    return node(
        name,
        at("l", x, 0, 150, 84),
        [image("Panel/row", target=True), part("Toggle", isOn=isOn, mark="./Open")],
        [open_, text("Text", fill(8, 2, 8, 0), what, 25, ink, "Center", bold=True, least=16)],
    )


# ---- what is sold


def chain():
    """Presents one after the other; the next one opens once the last one is taken."""

    def pack(name, things, price, state, isLast=False, active=None):
        """State: 0 taken, 1 can be had now, 2 still locked."""
        isFree = price == "Free"
        icons = [known(thing("Thing", None, active=False), itemPrefab="")] + [thing("Example", None, *one) for one in things if state]
        buy = node(
            "Buy",
            at("r", 20, 0, 232, 84),
            [],
            words(
                Face__Price__Text=price, Face__Price__Icon=[part("Image", sprite="Image/comn_icon_ad" if isFree else "ItemIcon/it00001")]
            ),
            "SpendButton",
        )
        return owner(
            "GiftItem",
            node(
                name,
                None,
                [sized(-1, 148)],
                [
                    node("Row", fill(0, 26, 0, 0), [image("Panel/row_chosen" if state == 1 else "Panel/row", target=True)]),
                    known(
                        node("Arrow", at("d", 0, -2, 40, 30), [image("Panel/chevron", accent, sliced=False)], active=not isLast), arrow=""
                    ),
                    known(
                        node("Things", fill(18, 26, 270, 0), [row(14, "MiddleLeft")], [laid(one, 92, 92) for one in icons]), itemContent=""
                    ),
                    known(
                        node("Price", fill(0, 26, 0, 0), children=[buy]),
                        buyButton="Buy",
                        priceText="Buy/Face/Price/Text",
                        adIcon="Buy/Face/Price/Icon",
                    ),
                    known(
                        node(
                            "Sold",
                            fill(0, 26, 0, 0),
                            [image("Panel/round16", "#FFFDF7B3")],
                            [
                                node(
                                    "Stamp",
                                    at("c", 0, 0, 190, 56),
                                    [image("Panel/badge")],
                                    [text("Text", fill(8, 0, 8, 0), says("ui_sold_out"), 26, WHITE, "Center", bold=True)],
                                )
                            ],
                            active=state == 0,
                        ),
                        soldOutObj="",
                    ),
                    known(
                        node(
                            "Lock",
                            fill(0, 26, 0, 0),
                            [image("Panel/round16", "#FFFDF78C")],
                            [picture("Sign", at("r", 262, 0, 52, 52), "Panel/lock")],
                            active=state == 2,
                        ),
                        lockObj="",
                    ),
                ],
                active=active,
            ),
        )

    packs = [known(pack("Pack", (), "", 1, active=False), giftItemPrefab="")] + [
        pack("Example", *one)
        for one in (
            ((), "Free", 0),
            ((("it00500", "3", "b"), ("it00002", "1K", "c")), "30", 1),
            ((("it00015", "2", "a"), ("it00301", "5", "a"), ("it00700", "10", "b")), "Free", 2),
            ((("egg_gold", "1", "s"), ("it00015", "5", "a"), ("it00002", "5K", "c"), ("it00500", "5", "b")), "300", 2, True),
        )
    ]
    listed = known(
        window("Packs", fill(8, 8, 8, 10), packs, row(2, "UpperLeft", (12, 12, 10, 10), True, expandsWidth=True)),
        scrollRect="",
        giftContent="Content",
    )
    time = node(
        "Time",
        at("ul", 32, 96, 300, 46),
        [image("Panel/switch", "#1F2937CC"), row(8, "MiddleCenter", (14, 18, 0, 0)), part("SizeFitter", fitsWidth=True, fitsHeight=False)],
        [picture_in_row("Icon", "Icon/time", 28), known(text("Text", None, "14 d", 24, "#FFE28A", bold=True), leftTime="")],
    )
    owned = node(
        "Owned",
        at("ur", 24, 22, 196, 52),
        [image("Panel/switch", "#33415C")],
        [
            picture("Icon", at("l", -6, 0, 56, 56), "ItemIcon/it00001"),
            known(text("Text", fill(54, 0, 18, 0), "1,250", 26, WHITE, "Right", bold=True, least=16), currentMobi=""),
        ],
    )
    page(
        "ChainGiftUI",
        banner("chain_page", tr("ui_chain", "連鎖禮包", "Gift chain"), None, 206, ("banner", None), [time, owned]),
        [paper("Card", fill(16, 12, 16, 184), [listed])],
    )


def totals():
    """What one has bought or spent in all; presents stand along the bar."""

    def cell(name, x, count, what, title, state, active=None):
        """State: 0 still far, 1 can be claimed, 2 claimed."""
        return owner(
            "ChallengeAccItem",
            node(
                name,
                at("dl", x, 46, 176, 276),
                [image("Panel/card", target=True)],
                [
                    known(node("Glow", fill(-10, -10, -10, -10), [image("Guide/frame")], active=state == 1), canRewardObj=""),
                    known(thing("Item", at("u", 0, 18, 108, 108), *what), itemIcon=""),
                    known(
                        text("Name", across("u", 130, 48, 10, 10), title, 21, ink, "Center", bold=True, wraps=True, least=15),
                        itemNameText="",
                    ),
                    known(
                        text("Amount", across("u", 176, 30, 10, 10), f"× {what[1]}" if what else "", 23, soft, "Center"),
                        rewardAmountText="",
                    ),
                    known(ghost("Info", at("u", 0, 18, 108, 108)), lockItemInfoBtn=""),
                    node(
                        "Count",
                        across("d", 16, 44, 16, 16),
                        [image("Panel/switch", accent if state else "#4B5B7A")],
                        [known(text("Text", fill(6, 0, 6, 0), count, 23, WHITE, "Center", bold=True, least=14), accText="")],
                    ),
                    known(
                        node(
                            "Done",
                            fill(),
                            [image("Panel/round21", "#1F293780")],
                            [picture("Sign", at("c", 0, 66, 76, 76), "Panel/check", color="#7EE08F")],
                            active=state == 2,
                        ),
                        signObj="",
                        checkGroup="",
                    ),
                    known(node("Lock", at("ur", -8, -8, 42, 42), [image("Panel/lock", sliced=False)], active=state == 0), lockGroup=""),
                    known({**ghost("Claim", fill()), "active": state == 1}, signBtn=""),
                    known(node("Dot", at("ur", -8, -8, 32, 32), [image("Panel/dot", sliced=False)], active=state == 1), redDot=""),
                ],
                active=active,
            ),
        )

    steps = (
        ("NT$ 150", ("it00002", "5K", "c"), "Coins", 2),
        ("NT$ 490", ("it00015", "5", "a"), "Wishing Ticket", 1),
        ("NT$ 990", ("it00500", "10", "b"), "Growth Fruit", 0),
        ("NT$ 1,490", ("egg_gold", "1", "s"), "Golden Egg", 0),
        ("NT$ 2,990", ("chest_royal", "1", "ss"), "Royal Chest", 0),
        ("NT$ 4,990", ("cloth", "1", "ss"), "Traveller's Dress", 0),
    )
    cells = [known(cell("Stage", 0, "", (), "", 0, False), questItemGO="")] + [
        cell("Example", 14 + 192 * i, *one) for i, one in enumerate(steps)
    ]
    bar_ = known(
        gauge("Scrollbar", {"anchorMin": [0, 0], "anchorMax": [0, 0], "pivot": [0, 0], "offset": [14, 10], "sizeDelta": [1152, 28]}, 0.25),
        activityProgressScrollbar="",
        activityProgressScrollbarRect="",
        activityProgressSlidingAreaRect="Area",
    )
    content = {"anchorMin": [0, 0], "anchorMax": [0, 1], "pivot": [0, 0.5], "sizeDelta": [1180, 0]}
    stages = node(
        "Stages",
        fill(8, 118, 8, 12),
        [image(color=NOTHING, target=True), part("Mask"), part("ScrollArea", isVertical=False, content="./Content")],
        [known(node("Content", content, children=[bar_, *cells]), questContent="")],
    )
    total = node(
        "Total",
        at("dl", 20, 24, 440, 80),
        [image("Panel/round16", "#FFE3A0"), row(14, "MiddleCenter", (18, 18, 0, 0))],
        [
            text("What", None, tr("ui_in_all", "目前累積", "So far"), 25, ink),
            known(text("NowText", None, "NTD 1250", 34, ink, bold=True), currentTopupText=""),
        ],
    )
    page(
        "ChargeTotalUI",
        banner("topup_page", "All in All", DATES, 264, ("bannerImg", "titleText", "startTimeText", "endTimeText")),
        [
            paper(
                "Card",
                fill(16, 16, 16, 240),
                [stages, total, way(at("dr", 20, 24, 420, 84), what=tr("ui_go_top_up", "前往儲值", "To the mall"), size=30)],
            )
        ],
    )


def all():
    announcement()
    biweekly()
    boss()
    adventures()
    chain()
    totals()
