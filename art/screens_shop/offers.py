"""Offers that come up for a while, and what belongs to the pass: more points, and a look at all that it brings."""
from dialogs import buttons, growing, quantity, title
from parts import *
from quests import picture_in_row


def bundles():
    """Somebody brings three offers; only one of them is open at a time."""

    def entry(name, what, left, isOn=False, active=None):
        label_ = lambda color: text("Name", fill(16, 34, 12, 8), what, 22, color, bold=True, least=14)
        told = part("BundleOptionInfo", nameText="./Name", nameSelectedText="./Open/Name", countdownText="./Left", toggle="./")
        return node(
            name,
            None,
            [image("Panel/row", target=True), part("Toggle", isOn=isOn, mark="./Open"), sized(-1, 84), told],
            [
                label_(soft),
                node("Open", fill(), [image("Panel/row_chosen")], [label_(ink)], active=isOn),
                text("Left", fill(16, 8, 12, 46), left, 20, accent, bold=True),
            ],
            active=active,
        )

    names = (("You have grown!", "00:52:10"), ("Bag nearly full?", "00:31:45"), ("A new friend", "00:08:20"))
    entries = [known(entry("Entry", "", "", active=False), bundleOptionInfoPrefab="")] + [
        entry(f"Example{i}", *one, isOn=i == 0) for i, one in enumerate(names)
    ]
    listed = known(
        paper(
            "Bundles",
            upright(0, 252, 46, 114, 24),
            [
                window(
                    "List",
                    fill(6, 10, 6, 8),
                    entries,
                    row(8, "UpperLeft", (8, 8, 8, 8), True, expandsWidth=True),
                    parts=[part("ToggleGroup")],
                )
            ],
        ),
        toggleGroup="",
    )
    options = []
    for i, (what, tag_) in enumerate((("Small", None), ("Medium", "Liked"), ("Large", "Best"))):
        options.append(
            known(
                node(
                    f"Option{i}",
                    None,
                    [image("Panel/tab", target=True), part("Toggle", isOn=i == 0, mark="./Open")],
                    [
                        node("Open", fill(0, -4), [image("Panel/tab_open")], active=i == 0),
                        text(
                            "Text",
                            fill(10, 0, 10, 0),
                            tr(f"ui_offer_{i + 1}", ("小", "中", "大")[i], what),
                            27,
                            ink,
                            "Center",
                            bold=True,
                            least=17,
                        ),
                        node(
                            "Tag",
                            at("ur", -10, -24, 92, 34),
                            [image("Panel/badge")],
                            [known(text("Text", fill(6, 0, 6, 0), tag_ or "", 19, WHITE, "Center", bold=True, least=13), tagTexts=[""])],
                            active=bool(tag_),
                        ),
                    ],
                ),
                toggles=[""],
            )
        )
    things_ = (("it00001", "300", "s"), ("it00015", "10", "a"), ("it00800", "5", "b"), ("it00002", "3K", "c"), ("it00500", "5", "b"))
    icons = [known(thing("Thing", None, active=False), itemIconPrefab="")] + [thing("Example", None, *one) for one in things_]
    card_ = node(
        "Offer",
        fill(300, 46, 24, 114),
        children=[
            node(
                "Options",
                across("u", 0, 60, 344, 30),
                [part("GridLayout", cellSize=[180, 60], spacing=[10, 0], fixedCount=3), part("ToggleGroup")],
                options,
            ),
            node(
                "Card",
                fill(0, 0, 0, 60),
                [image("Panel/card", target=True)],
                [
                    node(
                        "Stage",
                        at("l", 14, 3, 316, 464),
                        [image("Panel/round21", "#E9DEFF"), part("Mask")],
                        [
                            node("Rays", at("c", 0, 0, 560, 560), [image("Panel/rays", "#FFFFFFB0", sliced=False)]),
                            known(picture("Npc", at("d", 0, 0, 420, 420), "NpcIcon/Npc_001"), npcImage=""),
                        ],
                    ),
                    node(
                        "Things",
                        fill(352, 120, 24, 30),
                        [part("GridLayout", cellSize=[128, 128], spacing=[20, 22], fixedCount=4, align="MiddleCenter")],
                        icons,
                    ),
                    node(
                        "Time",
                        at("d", 166, 34, 340, 60),
                        [image("Panel/switch", ink), row(10, "MiddleCenter", (20, 20, 0, 0))],
                        [
                            picture_in_row("Icon", "Icon/time", 34),
                            known(text("Text", None, "00:52:10", 32, "#FFE28A", bold=True), countdownText=""),
                        ],
                    ),
                    known(
                        node(
                            "Sold",
                            fill(346, 110, 18, 20),
                            [image("Panel/round16", "#FFFDF7B3")],
                            [
                                node(
                                    "Stamp",
                                    at("c", 0, 0, 240, 68),
                                    [image("Panel/badge")],
                                    [text("Text", fill(8, 0, 8, 0), says("ui_sold_out"), 32, WHITE, "Center", bold=True)],
                                )
                            ],
                            active=False,
                        ),
                        soldOut="",
                    ),
                ],
            ),
        ],
    )
    save_screen("LimitedTimeBundleUI", [meadow(), title_bar("You have grown!", field="titleText"), listed, card_])


def points():
    """How many points are bought, and what the levels bring that they reach."""
    have = node(
        "Have",
        None,
        [row(10, "MiddleCenter"), sized(-1, 52)],
        [
            known(picture_in_row("Icon", "Icon/star", 44), passEXPImage=""),
            known(text("Now", None, "46", 34, accent, bold=True), curEXPText=""),
            text("Sign", None, "/", 26, soft),
            known(text("All", None, "80", 26, soft), maxEXPText=""),
        ],
    )
    things_ = (
        ("it00002", "500", "c"),
        ("it00700", "5", "c"),
        ("it00015", "2", "a"),
        ("it00500", "3", "b"),
        ("it00301", "1", "a"),
        ("it00001", "40", "s"),
        ("egg_wind", "1", "a"),
        ("sea_3", "1", "b"),
        ("gift_purple", "1", "s"),
        ("treat_cake", "5", "b"),
        ("it00800", "2", "b"),
    )
    icons = [known(thing("Thing", None, active=False), itemIconPrefab="")] + [thing("Example", None, *one) for one in things_]
    gains = node(
        "Gains",
        None,
        [image("Panel/round16", well), sized(-1, 210)],
        [
            known(window("Things", fill(8, 6, 8, 6), icons, grid(84, 84, (8, 10), 7, (8, 8, 10, 10))), itemRoot="Content"),
            known(
                {
                    **text(
                        "None",
                        fill(30, 10, 30, 10),
                        tr("ui_no_level", "還到不了下一級", "That doesn't reach the next level yet"),
                        24,
                        soft,
                        "Center",
                        wraps=True,
                    ),
                    "active": False,
                },
                textNone="",
            ),
        ],
    )
    steps = quantity(
        "20", countAdjust="all", plusBtn="add", minusBtn="sub", minBtn="min", maxBtn="max", quantityTxt="count"
    )
    growing(
        "BattlePassBuyEXPUI",
        736,
        [
            title(tr("ui_buy_points", "購買點數", "Buy points")),
            have,
            gains,
            steps,
            buttons(
                button("Cancel", None, "Plain", tr("ui_cancel", "取消", "Cancel"), "OnBack"),
                known(spend("Buy", None, "1,200"), confirmBtn="", confirmBtnTxt="Face/Price/Text"),
            ),
        ],
    )


def overview():
    """A list of presents under a title."""
    names = (
        "it00001",
        "it00015",
        "it00500",
        "egg_wind",
        "sea_3",
        "gift_purple",
        "it00301",
        "it00800",
        "treat_cake",
        "it00700",
        "cloth",
        "chest_royal",
    )
    icons = [known(thing("Thing", None, active=False), itemPrefab="")] + [
        thing("Example", None, one, "5", "s" if i % 3 == 0 else "a") for i, one in enumerate(names)
    ]
    growing(
        "PassPhaseRewardUI",
        760,
        [
            title("All special rewards", "titleText"),
            known(text("Text", None, "All of this is yours along the special track.", 24, soft, "Center", wraps=True), contentText=""),
            node(
                "Things",
                None,
                [image("Panel/round16", well), sized(-1, 254)],
                [window("List", fill(8, 6, 8, 6), icons, grid(96, 96, (14, 14), 6, (16, 16, 14, 14)))],
            ),
            buttons(known(button("Confirm", None, "Main", "Open special track"), confirmButton="", confirmText="Face/Text")),
        ],
    )


def first_days():
    """The presents of one top-up, day by day."""
    days = []
    for i in range(3):
        days.append(
            known(
                node(
                    f"Day{i + 1}",
                    None,
                    [image("Panel/row", target=True), part("Toggle", isOn=i == 1, mark="./Open"), sized(200, 76)],
                    [
                        node("Open", fill(), [image("Panel/row_chosen")], active=i == 1),
                        node(
                            "Words",
                            fill(),
                            [row(6, "MiddleCenter")],
                            [
                                text("Name", None, tr("ui_day", "DAY", "Day"), 26, ink, bold=True),
                                text("Number", None, str(i + 1), 30, accent, bold=True),
                            ],
                        ),
                        known(
                            node("Clear", at("ur", -6, -10, 60, 60), [image("Event/stamp", sliced=False)], active=i == 0),
                            questClearList=[""],
                        ),
                        known(
                            node("Lock", at("ur", -8, -8, 42, 42), [image("Panel/lock", sliced=False)], active=i == 2), questLockList=[""]
                        ),
                        known(
                            node("Dot", at("ur", -8, -8, 32, 32), [image("Panel/dot", sliced=False)], active=i == 1), questRedDotList=[""]
                        ),
                    ],
                ),
                questToggleList=[""],
            )
        )

    def slot(name, what=(), active=None):
        return owner(
            "FirstRechargeItem",
            node(
                name,
                None,
                [image("Panel/card", target=True), sized(190, 230)],
                [
                    known(thing("Icon", at("c", 0, 22, 130, 130), *what), itemIcon=""),
                    node(
                        "Amount",
                        across("d", 18, 40, 14, 14),
                        [image("Panel/round12", ink)],
                        [known(text("Text", fill(6, 0, 6, 0), what[1] if what else "", 24, WHITE, "Center", bold=True), amountText="")],
                    ),
                ],
                active=active,
            ),
        )

    gifts = (("egg_gold", "1", "s"), ("it00015", "10", "a"), ("it00500", "5", "b"), ("it00002", "5K", "c"))
    slots = [known(slot("Slot", active=False), firstRechargeItemPrefab="")] + [slot("Example", one) for one in gifts]
    time = known(
        node(
            "Time",
            at("u", 0, 96, 320, 46),
            [image("Panel/switch", "#1F2937CC"), row(8, "MiddleCenter", (18, 18, 0, 0))],
            [
                picture_in_row("Icon", "Icon/time", 28),
                known(text("Text", None, "2 d 11 h", 24, "#FFE28A", bold=True), firstRechargeTime=""),
            ],
        ),
        firstRechargeTimeObj="",
    )
    save_screen(
        "FirstRechargeUIOld",
        [
            known(node("Back", fill(-160, 0, -160, 0), [image("Wish/dawn", target=True, sliced=False)]), bg=""),
            text(
                "Title",
                at("u", 0, 26, 760, 64),
                tr("ui_first_top_up", "首次儲值禮", "First top-up"),
                46,
                WHITE,
                "Center",
                bold=True,
                line=3,
                least=26,
            ),
            time,
            node("Days", at("u", 0, 164, 680, 80), [row(20, "MiddleCenter"), part("ToggleGroup")], days),
            known(node("Slots", at("c", 0, -34, 1100, 240), [row(20, "MiddleCenter")], slots), itemContainer=""),
            known(text("Progress", at("d", 0, 136, 400, 44), "30/30", 30, WHITE, "Center", bold=True, line=2.5), Mobi=""),
            known(
                button("Claim", at("d", 0, 28, 420, 96), "Good", says("ui_claim"), "RewardBtnClick", size=34), btn="", btnText="Face/Text"
            ),
            sign("Close", at("ur", 24, 16, 72, 72), "Panel/cross", "OnBack", size=32),
        ],
        bgList=["Wish/dawn", "Wish/night", "Wish/dawn"],
    )


def all():
    first_days()
    bundles()
    points()
    overview()
