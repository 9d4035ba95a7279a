"""What one wants to know about a wishing spring: what may come, what came, and which presents wait on the way."""
from dialogs import popup
from parts import *


def focused(made):
    made["components"].append(part("ScrollFocusController", scrollRect="./", viewport="./"))
    return made


def log():
    """One row for each draw, be it one wish or ten."""

    def entry(name, when, things, isPet, active=None):
        side = lambda child, first, names, shown: known(
            node(
                child,
                fill(),
                children=[
                    known(text("Spring", at("ul", 20, 16, 218, 44), "Spring of Lava", 24, ink, bold=True, least=16), **{names[0]: ""}),
                    known(text("Name", at("ul", 20, 16, 218, 44), "", 22, ink), **{names[1]: ""}),
                    known(text("Time", at("dl", 20, 14, 218, 34), when, 20, soft), **{names[2]: ""}),
                    node("Icons", fill(248, 0, 10, 0), [row(6, "MiddleLeft")], first),
                ],
                active=shown,
            ),
            **{child: ""},
        )
        icons = []
        for i, one in enumerate(things):
            made = beast(f"Example{i}", None, *one) if isinstance(one[0], int) else thing(f"Example{i}", None, *one)
            made["components"] = [sized(76, 76)]
            icons.append(made)
        pet = known(beast("Pet", None, active=not things), beastIcon="")
        item = known(thing("Item", None, active=not things), itemIcon="")
        for one in (pet, item):
            one["components"] = [sized(76, 76)]
        return owner(
            "GachaReportItem",
            node(
                name,
                None if things else {"sizeDelta": [1092, 112]},
                [image("Panel/row", target=True)],
                [
                    side("reportPet", [pet, *icons], ("gachaPetName", "petName", "beastTime"), isPet),
                    side("reportItem", [item], ("gachaItemName", "itemName", "itemTime"), not isPet),
                ],
                active=active,
            ),
        )

    ten = [
        (11, "ss"),
        (9, "a"),
        ("cloth", "1", "s"),
        (6, "a"),
        ("it00301", "5", "a"),
        (4, "b"),
        (1, "b"),
        (12, "b"),
        ("it00500", "2", "b"),
        ("it00002", "500", "c"),
    ]
    draws = (
        ("2026-12-24 09:12", ten),
        ("2026-12-23 21:40", [(2, "b")]),
        ("2026-12-23 21:38", ten[2:] + ten[:2]),
        ("2026-12-21 18:05", [(3, "c")]),
        ("2026-12-20 08:11", ten),
    )
    examples = [laid_row(entry(f"Draw{i}", when, things, True), 112) for i, (when, things) in enumerate(draws)]
    cell = known(entry("Draw", "", [], False), item="")
    listed = endless("Draws", fill(18, 22, 18, 84), cell, row(8, "UpperLeft", (6, 6, 6, 6), True, expandsWidth=True), examples, runsOn=True)
    popup(
        "GachaReportPopupUI", 1140, 640, tr("ui_wish_log", "許願紀錄", "What came so far"), [known(focused(listed), scroll="", scrollFocus="")]
    )


def laid_row(made, height):
    made["components"].append(sized(-1, height))
    return made


def chances():
    """All that may come, the rarest first."""

    def cell(name, what, chance, kind, one=None, favoured=False, active=None):
        isPet = isinstance(one, int)
        return owner(
            "GachaPetItem",
            node(
                name,
                None,
                [image("Panel/row", target=True)],
                [
                    known(beast("Pet", at("u", 0, 12, 92, 92), one if isPet else 0, kind, active=isPet), beastIcon="", petButtonPlus=""),
                    known(
                        thing("Item", at("u", 0, 12, 92, 92), None if isPet else one, None, None if isPet else kind, active=not isPet),
                        itemIcon="",
                        itemButtonPlus="",
                    ),
                    known(text("Name", across("u", 106, 32, 8, 8), what, 20, ink, "Center", bold=True, least=15), gachaPetItemName=""),
                    known(text("Chance", across("d", 8, 32, 8, 8), chance, 24, accent, "Center", bold=True), probability=""),
                    known(
                        node(
                            "Favoured",
                            at("ul", -6, -2, 96, 32),
                            [image("Panel/badge")],
                            [text("Text", fill(6, 0, 6, 0), tr("ui_favoured", "主打", "Featured"), 18, WHITE, "Center", bold=True, least=13)],
                            active=favoured,
                        ),
                        pickUp="",
                    ),
                ],
                active=active,
            ),
        )

    def group(name, what, cells, active=None):
        return owner(
            "GachaPetItemGroup",
            node(
                name,
                None,
                [row(14, "UpperLeft", column=True, expandsWidth=True)],
                [
                    known(text("Title", None, what, 27, ink, bold=True), title=""),
                    known(
                        node(
                            "Cells",
                            None,
                            [part("GridLayout", cellSize=[194, 180], spacing=[10, 12], fixedCount=5)],
                            [known(cell("Cell", "", "", "b", active=False), clone=""), *cells],
                        ),
                        content="",
                    ),
                ],
                active=active,
            ),
        )

    first = [
        cell("Example", "Reedpipe Serpent", "0.75%", "ss", 12, True),
        cell("Example", "Lava Lizard", "0.75%", "ss", 5, True),
        cell("Example", "Traveller's Dress", "1%", "s", "cloth", True),
    ]
    second = [
        cell("Example", "Cloudmane Foal", "1.5%", "s", 6),
        cell("Example", "Lantern Moth", "1.5%", "s", 8),
        cell("Example", "Sea Gem", "2%", "s", "sea_4"),
        cell("Example", "Lamplight Newt", "1.5%", "s", 11),
        cell("Example", "Golden Feather", "0.05%", "s", "feather"),
        cell("Example", "Speed-up Ticket", "10%", "s", "it00301"),
    ]
    groups = [
        known(group("Group", "", [], False), item=""),
        group("Example", "Featured", first),
        group("Example", "Rank S", second),
    ]
    listed = window("List", fill(22, 22, 22, 84), groups, row(20, "UpperLeft", (14, 14, 8, 16), True, expandsWidth=True))
    popup(
        "GachaPickupPopupUI",
        1096,
        640,
        tr("ui_wish_chances", "許願機率", "What may come"),
        [known(focused(listed), scrollFocus="", content="Content")],
    )


def milestones():
    cards = ("Wish/card_3", "Wish/card_5")  # the last present of a round is a large one

    def cell(name, count, one, state, isLarge=False, active=None):
        """State: 0 still far, 1 reached, 2 claimed."""
        return owner(
            "GachaRewardBonusItem",
            node(
                name,
                None,
                [sized(172, 232)],
                [
                    known(node("Glow", fill(-14, -14, -14, -14), [image("Guide/frame")], active=state == 1), nowImage=""),
                    known(
                        node("Back", fill(), [image(cards[isLarge], target=True, sliced=False), does("GetGachaRewardBonus")]),
                        bg="",
                        buttonPlus="",
                    ),
                    known(thing("Icon", at("u", 0, 28, 116, 116), *one), itemIcon=""),
                    node(
                        "Count",
                        across("d", 22, 44, 28, 28),
                        [image("Panel/switch", ink)],
                        [known(text("Text", fill(6, 0, 6, 0), count, 26, WHITE, "Center", bold=True), phaseText="")],
                    ),
                    known(
                        node(
                            "Claimed",
                            fill(),
                            [image("Panel/round21", "#1F293799")],
                            [picture("Sign", at("c", 0, 10, 84, 84), "Panel/check", color="#7EE08F")],
                            active=state == 2,
                        ),
                        getGroup="",
                    ),
                    known(node("Lock", at("ur", -8, -8, 44, 44), [image("Panel/lock", sliced=False)], active=False), lockGroup=""),
                ],
                active=active,
            ),
            ImageRewardBg=list(cards),
        )

    cells = [known(cell("Present", "", (), 0, active=False), bonusObj="")] + [
        cell("Example", *one)
        for one in (
            ("10", ("it00500", "3", "b"), 2),
            ("20", ("it00015", "1", "a"), 1),
            ("30", ("egg_gold", "1", "s"), 0),
            ("40", ("it00001", "50", "s"), 0),
            ("50", ("chest_royal", "1", "ss"), 0, True),
        )
    ]
    line_ = node(
        "Way",
        at("u", 0, 84, 700, 48),
        [row(10, "MiddleCenter")],
        [
            picture("Chest", None, "ItemIcon/chest_gold"),
            known(text("Now", None, "28", 34, accent, bold=True), quantity=""),
            text("Sign", None, "/", 26, soft),
            known(text("All", None, "50", 26, soft), quantityMax=""),
        ],
    )
    line_["children"][0]["components"].append(sized(44, 44))
    popup(
        "GachaRewardBonusPopupUI",
        1000,
        500,
        tr("ui_wish_presents", "許願禮物", "Presents for wishing"),
        [
            line_,
            known(window("Presents", fill(20, 84, 20, 140), cells, row(16, "MiddleCenter", (18, 18, 0, 0)), True), content="Content"),
            known(text("Tip", across("d", 24, 48, 40, 40), "Gift for 50 wishes", 24, soft, "Center", least=16), detail=""),
        ],
    )


def all():
    log()
    chances()
    milestones()
