"""Two seasonal events that fill their page with a whole place: the contest of dumplings and the magpies' bridge.

The tabs lie over the place, and what they open covers it.
"""
from activities import PAGE
from events import deal, main, quests, rewards, sheet
from moon import figure_, prop
from parts import *
from theme import save_json


def stage(kind, place, choices, *children, **fields):
    """The choices are as those of `tabs`, with the field of the mark last."""
    made = []
    for i, (name, what, field, dot_, mark) in enumerate(choices):
        inner = [
            node("Text", parts=[caption(what), part("Label", style={"size": 24})]),
            node("Notice", template="NoticeItem", active=bool(dot_)),
        ]
        one = node(name, at("ul", 152 * i, 0, 144, 56), [part("Toggle", isOn=i == 0, mark="./after")], inner, "Choice")
        made.append(known(one, **{field: "", mark: "after"}, **({dot_: "Notice"} if dot_ else {})))
    back = node("Back", fill(), [image(color="#DCEBFA", target=True), part("Mask")], [{"name": "Place", "template": f"Places/{place}"}])
    save_screen(kind, rect=PAGE, children=[back, *children, node("Tabs", at("ul", 16, 16, 460, 56), [part("ToggleGroup")], made)], **fields)


def bottom(x, y, width, height, **more):
    """So far from the middle of the lower edge."""
    return {**at("d", 0, 0, width, height), "offset": [x, y], **more}


def about(event, fields, *plates, go):
    """When it is, what it is, what there is to have, and the way to the mall."""
    start, end = fields
    dates = [
        node("Icon", None, [image("Icon/time", sliced=False), sized(32, 32)]),
        known(text("From", None, "2026-12-20 05:00", 24, ink, bold=True), **{start: ""}),
        text("Sign", None, "–", 24, ink),
        known(text("To", None, "2027-01-20 05:00", 24, ink, bold=True), **{end: ""}),
    ]
    return [
        text("Title", across("u", 18, 52, 28, 28), says(event + "N"), 36, ink, bold=True, least=24),
        node("Dates", across("u", 72, 36, 28, 28), [row(8, "MiddleLeft")], dates),
        text("Description", across("u", 112, 72, 28, 28), says(event + "D"), 26, soft, wraps=True, least=20),
        node("Plates", fill(20, 120, 20, 196), [row(16, "MiddleCenter", expandsWidth=True, expandsHeight=True)], plates),
        main("Go", at("d", 0, 18, 400, 88), tr("ui_to_mall", "前往商城", "To the mall"), **{go: ""}),
    ]


def titled(name, what, *inner):
    title = text("Title", across("u", 14, 36, 12, 12), what, 24, ink, "Center", bold=True, least=18)
    return node(name, None, [image("Panel/round21", well), sized(0, 0, (1, 1))], [title, *inner])


def present(icon, group, now, most):
    """What the mall has for the event, and how many of it were bought."""
    counts = [
        text("Name", None, tr("ui_bought", "今日已買", "Bought today"), 22, soft),
        known(text("Now", None, "1", 26, accent, bold=True), **{now: ""}),
    ]
    counts += [text("Sign", None, "/", 22, soft), known(text("All", None, "3", 22, soft), **{most: ""})]
    return titled(
        "Gift",
        tr("ui_daily_gift", "每日禮包", "Daily present"),
        known(thing("Icon", at("c", 0, -2, 124, 124), "gift_red", rarity="a"), **{icon: ""}),
        known(node("Counts", across("d", 14, 36, 12, 12), [row(8, "MiddleCenter")], counts), **{group: ""}),
    )


def pot(side, x):
    """A dumpling falls into it when `put_in` is played."""
    swimmer = lambda name, x_, turn: picture(name, bottom(x_, 124, 116, 87, angles=[0, 0, turn]), f"Event/dumpling_{side}")
    parts_ = [
        node("Steam", bottom(0, 184, 130, 100), [image("Event/steam", sliced=False)]),
        node("Rim", bottom(0, 110, 240, 64), [image(f"Event/rim_{side}", sliced=False)]),
        node("Floating", bottom(0, 0, 0, 0), children=[swimmer("Left", -46, 8), swimmer("Right", 46, -8)]),
        node("Falling", bottom(0, 112, 144, 108), [image(f"Event/dumpling_{side}", NOTHING, sliced=False)]),
        node("Front", bottom(0, -14, 300, 170), [image(f"Event/pot_{side}", sliced=False)]),
        node("Splash", bottom(0, 130, 160, 80), [image("Event/splash", NOTHING, sliced=False)]),
    ]
    return node("Pot", bottom(x, 300, 300, 300), [part("Animator", machine="Animation/DumplingPot")], parts_)


def dumplings():
    label_ = lambda name, rect, what, field: known(
        node(
            name,
            rect,
            [image("Panel/switch", "#33415C")],
            [text("Text", fill(12, 0, 12, 0), what, 24, WHITE, "Center", bold=True, least=18)],
        ),
        **{field: "Text"},
    )
    sides = []
    for side, x, share, color in (("north", -244, "North 12%", "#3F8F6B"), ("south", 244, "South 48.3%", "#B9683C")):
        cook = known(button("Cook", bottom(x, 204, 232, 80), "Good", tr("ui_cook", "下鍋", "Cook"), size=30), **{f"{side}CookButton": ""})
        cook["children"].append(dot())
        sides.append(
            node(
                side.capitalize(),
                fill(),
                children=[
                    known(pot(side, x), **{f"{side}ActivitySpineAnimator": ""}),
                    label_("Share", bottom(x, 530, 232, 44), share, f"{side}PlayerText"),
                    known(cook, **{f"{side}CookNoticeItem": "Notice"}),
                ],
            )
        )
    # A tug of war: who cooks more pushes the other back.
    ends = [picture(side, at(edge_, -30, 2, 76, 57), f"Event/dumpling_{side}") for side, edge_ in (("north", "l"), ("south", "r"))]
    shares = [
        known(text("NorthText", fill(56, 0, 56, 0), "67%", 28, WHITE, bold=True, line=2.5), versusNorthText=""),
        known(text("SouthText", fill(56, 0, 56, 0), "33%", 28, WHITE, "Right", bold=True, line=2.5), versusSouthText=""),
    ]
    bar_ = [
        image("Panel/switch", "#E39A5B"),
        part("ScrollBar", isInteractable=False, look={"disabled": WHITE}, handle="./Area/Fill", size=0.67),
    ]
    area = node("Area", fill(3, 3, 3, 3), children=[node("Fill", fill(), [image("Panel/gauge_fill", "#57B07F")])])
    versus = known(node("Versus", at("u", 0, 90, 620, 50), bar_, [area, *shares, *ends]), versusBar="")

    preview = known(sign("Preview", bottom(0, 330, 104, 104), "UnlockIcon/offers", size=72), factionRewardButton="")
    total = label_("Total", bottom(0, 222, 236, 44), "48.3% in all", "totalPlayerText")
    contest = [*sides, versus, preview, known({**total, "active": False}, totalPlayerGroup="")]

    # Below, what it brings: by one's own dumplings, or by one's place among all.
    def view(name, what, field, mark, isOn):
        inner = [node("after", active=True), node("Text", fill(12, 0, 44, 0), [caption(what), part("Label", style={"size": 22})])]
        inner.append(picture("Turn", at("r", 10, 0, 32, 32), "Icon/refresh"))
        return known(
            node(name, at("ul", 14, 14, 204, 64), [part("Toggle", isOn=isOn, mark="./after")], inner, "Choice", isOn),
            **{field: "", mark: "after"},
        )

    steps = []
    for i, (icon, kind, needed) in enumerate(
        (("gift_green", "b", "1%"), ("chest_silver", "a", "10%"), ("chest_gold", "s", "30%"), ("chest_royal", "ss", "60%"))
    ):
        inner = [
            known(node("Now", at("c", 0, 0, 124, 160), [image("Panel/row_chosen")], active=i == 1), NowIcon=""),
            known(thing("Icon", at("c", 0, 16, 96, 96), icon, rarity=kind), RewardIcon=""),
            known(text("Text", at("d", 0, 2, 110, 34), needed, 24, ink, "Center", bold=True), ContentText=""),
        ]
        steps.append(
            known(
                owner("ContributionRankingStepView", node(f"Step{i + 1}", None, [sized(0, 0, (1, 1))], inner), Root="./"),
                contributionRankingStepViews=[""],
            )
        )
    ranking = [view("Ranking", tr("ui_dumpling_rank", "貢獻排行", "Ranking"), "contributionRankingToggle", "contributionRankingSelect", False)]
    ranking[0]["children"].append(dot())
    prizes = [
        view("Own", tr("ui_dumplings_own", "我的粽子", "My dumplings"), "personalContributionToggle", "personalContributionSelect", True),
        known(ranking[0], contributionRankingNoticeItem="Notice"),
        known(
            text(
                "About",
                at("dl", 20, 14, 196, 80),
                tr("ui_dumpling_rank_about", "勝過的人越多，獎勵越好", "The more you beat, the better"),
                20,
                soft,
                wraps=True,
                least=18,
            ),
            contributionRankingDescriptionTextGroup="",
        ),
        known(
            node("Track", fill(236, 14, 16, 14), children=[rewards(fill(0, 0, 0, 0), "rewardItems", "rewardScrollbar")]),
            rewardScrollView="",
            rewardContent="Track/Own/Cells",
        ),
        known(
            node("Steps", fill(236, 8, 16, 8), [row(8, "MiddleCenter", expandsWidth=True, expandsHeight=True)], steps, active=False),
            contributionRankingTotalGroup="",
        ),
    ]
    prizes[2]["active"] = False
    card_ = node("Prizes", across("d", 16, 176, 16, 16), [image("Panel/card", target=True), part("CanvasGroup")], prizes)

    sources = [
        known(money(name, amount, icon, False, 146), **{f"{field}SourceIcon": "TokenImage", f"{field}SourceAmountText": "Texts/CountText"})
        for name, field, icon, amount in (
            ("Rice", "rice", "rice", "12"),
            ("Filling", "ingredient", "filling", "99.9K"),
            ("Leaves", "leaf", "reed_leaf", "3"),
        )
    ]
    found = [known(thing("Thing", at("c", 0, 0, 116, 116), active=False), infoDropRewardTemplate="")]
    found += [
        thing("Example", None, icon, amount, "b") for icon, amount in (("rice", "12/20"), ("filling", "20/20"), ("reed_leaf", "0/20"))
    ]
    drops = known(
        node("Things", fill(12, 50, 12, 50), [{**grid(116, 116, 14), "align": "MiddleCenter"}], found[1:]), infoDropRewardContent=""
    )
    stage(
        "ZongziActivityUI",
        "TwoPots",
        (
            ("Cook", says("ui_cook"), "activityToggle", "activityTabNoticeItem", "activitySelect"),
            ("Quests", says("ui_quests"), "questToggle", "questTabNoticeItem", "questSelect"),
            ("Info", says("ui_about"), "infoToggle", None, "infoSelect"),
        ),
        known(node("Contest", fill(), children=contest), activityGroup=""),
        known(card_, rewardGroup=""),
        known(
            sheet(quests("Quests", fill(6, 8, 6, 8), count=6, rows="dailyQuestItems"), name="Quests", top=88, active=False), eventGroup=""
        ),
        known(
            sheet(
                *about(
                    "EVENT018",
                    ("infoStartTimeText", "infoEndTimeText"),
                    titled("Found", tr("ui_on_the_way", "冒險途中能撿到", "You find these on your way"), found[0], drops),
                    present("giftItemIcon", "giftQuantityGroup", "giftQuantityText", "giftMaxText"),
                    go="infoGotoButton",
                ),
                name="Info",
                top=88,
                active=False,
            ),
            infoGroup="",
        ),
        node("Sources", at("ur", 16, 18, 460, 52), [row(8, "MiddleRight")], sources),
    )


def pot_rewards():
    """What each pot brings, side by side."""
    plates = []
    for side, x, what, prizes in (
        (
            "north",
            -222,
            tr("ui_north_pot", "北鍋", "North"),
            (("rice", "20", "b"), ("it00002", "3,000", "c"), ("gift_green", "1", "a"), ("it00301", "5", "a")),
        ),
        ("south", 222, tr("ui_south_pot", "南鍋", "South"), (("filling", "20", "b"), ("it00002", "3,000", "c"), ("gift_red", "1", "a"))),
    ):
        left = "left" if side == "north" else "right"
        pattern = known(thing("Thing", None, active=False), **{left + "RewardTemplate": ""})
        shown = [pattern] + [thing("Example", None, icon, amount, kind) for icon, amount, kind in prizes]
        plates.append(
            node(
                side.capitalize(),
                {**at("c", 0, 0, 424, 400), "offset": [x, -32]},
                [image("Panel/round21", well)],
                [
                    picture("Picture", at("u", -70, 12, 92, 70), f"Event/dumpling_{side}"),
                    text("Name", at("u", 84, 22, 180, 48), what, 30, ink, bold=True, least=20),
                    known(
                        window("Things", fill(8, 8, 8, 92), shown, {**grid(108, 108, 16, 3, (10, 10, 10, 10)), "align": "UpperCenter"}),
                        **{left + "ItemGroup": "Content"},
                    ),
                ],
            )
        )
    card_ = node(
        "Card",
        at("c", 0, 0, 920, 500),
        [image("Panel/card", target=True)],
        [
            text(
                "Title",
                across("u", 18, 52, 80, 80),
                tr("ui_pot_rewards", "兩鍋的獎勵", "What each pot brings"),
                34,
                ink,
                "Center",
                bold=True,
                least=24,
            ),
            *plates,
            sign("Close", at("ur", -20, -20, 68, 68), "Panel/cross", "OnBack", size=32),
        ],
    )
    dim = node("Dim", fill(-2000, -2000, -2000, -2000), [image(color="#0F1E3899", target=True), does("OnBack")])
    top = node("ZongziActivityUI_Reward", fill(), (), [dim, card_, known(node("Info", template="InfoPage", active=False), infoPage="")])
    save_drawn(finish(owner("ZongziActivityRewardUI", top)))


# ---- the magpies' bridge


def bird(name, rect, *parts_):
    wing = {**at("c", 0, 0, 76, 84), "pivot": [0.66, 0.1], "offset": [2, 0]}
    return node(
        name, rect, [image("Event/magpie", sliced=False), *parts_], [node("Wing", wing, [image("Event/magpie_wing", sliced=False)])]
    )


def bridge():
    ground, size = 284, {"scale": [1.08, 1.08, 1]}
    flock = []
    for i, (x, y, scale) in enumerate(((-330, 560, 0.5), (-60, 590, 0.38), (330, 520, 0.6), (250, 610, 0.42))):
        place_ = bottom(x, y, 260, 100, scale=[scale if i % 2 else -scale, scale, 1])
        flock.append(
            known(
                node(f"Birds{i + 1}", place_, [part("Animator", machine="Animation/Magpie")], [bird("Bird", at("c", 0, 0, 260, 100))]),
                birdAnimators=[""],
            )
        )
    met = node(
        "Met",
        bottom(186, ground, 200, 300),
        children=[
            figure_("Person", bottom(0, 0, 200, 230, scale=[-1.08, 1.08, 1]), "encounterPlayerSpine", "boy_elf", "B/B_wave_001"),
            known(
                text("Name", bottom(-26, 262, 240, 40), "Wandering Lantern", 26, WHITE, "Center", bold=True, line=3, least=18),
                encounterPlayerIdText="",
            ),
            known(sign("Card", bottom(136, 252, 60, 60), "UnlockIcon/profile", size=42), encounterPlayerCardButton=""),
        ],
    )
    people = [
        figure_(
            "Player",
            bottom(-118, ground, 200, 230, **size),
            "playerSpine",
            "girl_human",
            "G/G_wave_001",
            prop("Lookup", "playerLookupGraphic"),
            prop("Placard", "playerPlacardGraphic"),
        ),
        known(met, encounterPlayerRoot=""),
    ]
    way = node("Bridge", across("d", 196, 120), [image("Event/bridge", sliced=False, imageType="Tiled")])
    brought = node(
        "GetItem",
        bottom(186, ground, 112, 112),
        children=[
            known(picture("Picture", at("c", 0, 0, 92, 92), "ItemIcon/gift_red"), getItemImage=""),
            bird("Bird", {**at("c", 0, 0, 260, 100), "offset": [0, 124], "scale": [0.8, 0.8, 1]}),
        ],
        active=False,
    )
    seek = known(
        button("Seek", at("r", 16, 0, 268, 100), "Main", says("activity_10095"), size=28), seekButton="", seekButtonText="Face/Text"
    )
    seek["children"].append(dot())
    much = node(
        "Much",
        at("dl", 12, 20, 62, 40),
        [image("Panel/switch", accent)],
        [known(text("Text", fill(6, 0, 6, 0), "38", 24, WHITE, "Center", bold=True, least=16), accumulatedRewardAmountText="")],
    )
    track_ = {**at("l", 18, 0, 690, 140), "scale": [0.92, 0.92, 1]}
    below = [rewards(track_, "accumulatedRewardItems", "accumulatedRewardScrollbar"), much, known(seek, seekButtonNotice="Notice")]
    below.append(known(thing("Gift", at("c", 0, 0, 112, 112), active=False), generalRewardItemTemplate=""))
    stage(
        "MeetingMagpieBridgeUI",
        "MagpieBridge",
        (
            ("Bridge", tr("ui_bridge", "鵲橋", "Bridge"), "activityToggle", "activityTabNoticeItem", "activitySelect"),
            ("Quests", says("ui_quests"), "questToggle", "questTabNoticeItem", "questSelect"),
            ("Info", says("ui_about"), "infoToggle", None, "infoSelect"),
        ),
        *flock,
        way,
        known(node("People", fill(), children=people), spineArea=""),
        known(brought, getItemRoot=""),
        known(node("Below", across("d", 16, 176, 16, 16), [image("Panel/card", target=True)], below), bottomGroup=""),
        known(
            sheet(quests("Quests", fill(6, 8, 6, 8), count=6, rows="dailyQuestItems"), name="Quests", top=88, active=False), eventGroup=""
        ),
        known(
            sheet(
                *about(
                    "EVENT024",
                    ("infoStartTimeText", "infoEndTimeText"),
                    deal(None, ("ItemIcon/feather",), ("UnlockIcon/friends",)),
                    present("infoGiftItemIcon", "infoGiftQuantityGroup", "infoGiftQuantityText", "infoGiftMaxText"),
                    go="infoGotoButton",
                ),
                name="Info",
                top=88,
                active=False,
            ),
            infoGroup="",
        ),
        known(
            known(
                money("Feathers", "12", "feather", False, rect=at("ur", 16, 18, 180, 52)),
                sourceItemIcon="TokenImage",
                sourceItemDetailButton="TokenButton",
            ),
            sourceItemAmountText="Texts/CountText",
            sourceGroup="",
        ),
        parts=[part("Animator", machine="Animation/MagpieGift")],
        getItemAnimator=".",
    )
    # The centre asks for this page by an address of its own.
    save_json(
        "Gacha/MeetingMagpieBridge_024.prefab", {"name": "MeetingMagpieBridgeUI", "template": screen_address("MeetingMagpieBridgeUI")}
    )


def all():
    dumplings()
    pot_rewards()
    bridge()
