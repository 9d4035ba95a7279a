"""The collection book: what has been met, won and worn, on the left pages; the chosen one on the right."""
from parts import *

LEFT, RIGHT = at("c", -310, -40, 548, 568), at("c", 310, -40, 548, 568)
DONE, OPEN, HOLLOW = "#FFD99B", "#FDECD8", "#FAEBCC"  # behind what is complete, what is not, and what stands alone
PAGES = (
    ("Beast", "UnlockIcon/pets", "book_beasts"),
    ("Treasure", "GemIcon/sea_5", "book_treasures"),
    ("Medal", "MedalIcon/PetMedal_04_01", "book_medals"),
    ("Cloth", "UnlockIcon/wardrobe", "book_clothes"),
)


def count(rect, number, most, field="Quantity", size=28):
    return node(
        "Counts",
        rect,
        [row(3, "MiddleRight")],
        [
            known(text("Number", None, number, size, accent, bold=True), **{field: ""}),
            text("Slash", None, "/", size - 6, soft),
            known(text("Most", None, most, size - 6, soft, bold=True), **{field + "_Max": ""}),
        ],
    )


def arrow_button(name, rect, **fields):
    """Turns the order around."""
    arrow = known(node("Arrow", at("r", 10, 0, 22, 22), [image("Panel/chevron", accent, sliced=False)]), ArrowImg="")
    return known(
        node(
            name,
            rect,
            [],
            [node("Face", children=[node("Icon", at("l", 8, 0, 34, 34), [part("Image", sprite="Icon/sort")]), arrow])],
            "IconButton",
        ),
        **fields,
    )


def nothing(name, what, rect=None, icon="Icon/search", active=False, **fields):
    return node(
        name,
        rect or fill(),
        [part("CanvasGroup")],
        [
            picture("Icon", at("c", 0, 60, 150, 150), icon, color="#FFFFFFB3"),
            text("Text", at("c", 0, -70, 440, 80), what, 26, soft, "Center", wraps=True),
        ],
        active=active,
        **fields,
    )


def section(name, what, children, isOpen=True, parts=(), **fields):
    """A chapter that folds."""
    title = node(
        "TitleGroup",
        None,
        [image("Panel/row", target=True), sized(-1, 56), part("Toggle", mark="./../Body", isOn=isOpen)],
        [
            node("Text", fill(20, 4, 60, 4), [label(26, ink, bold=True), what]),
            node("Sign", at("r", 20, 0, 26, 26), [image("Panel/chevron", accent, sliced=False)]),
        ],
    )
    body = node(
        "Body",
        None,
        [image("Panel/round12", well), row(8, "UpperCenter", (10, 10, 10, 10), True, expandsWidth=True), *parts],
        children,
        active=isOpen,
    )
    return node(name, None, [row(4, "UpperCenter", column=True, expandsWidth=True)], [known(title, **fields), body])


# ---- medals


def medal_icon():
    """One of the nine medals that a creature can win."""
    spot = {"anchorMin": [0.66, 0.66], "anchorMax": [1.06, 1.06], "sizeDelta": [0, 0]}
    save_part(
        owner(
            "Comn_MedalIcon",
            node(
                "Comn_MedalIcon",
                {"sizeDelta": [88, 88]},
                [image(color=NOTHING, target=True), part("ButtonPlus")],
                [
                    known(picture("Icon", fill(), "MedalIcon/PetMedal_01_01"), icon=""),
                    known(node("Notice", spot, template="NoticeItem", active=False), notice=""),
                    known(
                        text("Name", across("d", -42, 42, -8, -8), "", 19, ink, "Center", wraps=True, least=13, anchor="Top"), NameTxt=""
                    ),
                ],
            ),
            button="./",
        )
    )


def medal(name, number, earned, isNew=False, active=None, rect=None, parts=(), called=""):
    look = {"sprite": f"MedalIcon/PetMedal_{number:02}_01"} | ({} if earned else {"material": "Custom/UI/GrayScale", "color": "#FFFFFF80"})
    inner = [{"name": "Icon", "components": [part("Image", **look)]}, {"name": "Notice", "active": isNew}]
    return node(name, rect, parts, inner + (words(Name=called) if called else []), "Comn_MedalIcon", active)


BEASTS = (
    ("Bubble Otter", 1, "a", (1, 2, 3, 4, 5, 6, 7, 8, 9)),
    ("Flametail Fox", 2, "s", (1, 2, 4, 7)),
    ("Leafwing Sparrow", 3, "a", (5, 6)),
    ("Coral Turtle", 4, "b", (3,)),
    ("Lantern Moth", 8, "ss", ()),
)


def beast_row(name, called="", number=0, rarity="a", won=(), isNew=False, active=None):
    medals = [known(medal("Medal", 1, True, active=False, parts=[image(color=NOTHING), sized(45, 45)]), medalPrefab="")]
    medals += [
        medal(f"Example{i}", i, i in won, isNew and i == won[-1], parts=[image(color=NOTHING), sized(45, 45)])
        for i in range(1, 10)
        if called
    ]
    made = node(
        name,
        {"sizeDelta": [540, 112]},
        [image("Panel/round16", DONE if len(won) == 9 else OPEN, target=True), part("ButtonPlus"), part("LayoutElement", least=[-1, 112])],
        [
            node(
                "Face",
                at("l", 12, 0, 88, 88),
                [image("Panel/cell")],
                [
                    known(picture("Icon", fill(7, 7, 7, 7), f"BeastIcon/beast_{number:03}" if number else None), icon=""),
                    known(picture("Rarity", fill(), f"Image/comn_icon_{rarity}"), rarityImage=""),
                ],
            ),
            known(text("Name", across("u", 8, 38, 112, 130), called, 25, bold=True, least=16), NameTxt=""),
            count(at("ur", 14, 8, 80, 38), str(len(won)), "9", size=25),
            known({**picture("Complete", at("ur", 96, 12, 30, 30), "Panel/check", color=good), "active": len(won) == 9}, ClearIcon=""),
            node("Medals", at("dl", 110, 12, 424, 48), [row(2)], medals),
        ],
        active=active,
    )
    return owner("MedaldexItem", made, bg="./", button="./")


def medals_page():
    rows = [beast_row(f"Example{i}", *one, i == 1) for i, one in enumerate(BEASTS)]
    listed = known(
        endless("Beasts", fill(0, 0, 0, 66), beast_row("Beast"), row(8, "UpperLeft", (4, 4, 4, 8), True, expandsWidth=True), rows),
        scroll="",
        scrollFocus="",
        **{"BookUI.medaldexScrollViewportRect": ""},
    )
    listed["components"].append(part("ScrollFocusController", scrollRect="./", viewport="./"))
    page = node(
        "MedalPanel",
        fill(),
        [part("CanvasGroup")],
        [
            node(
                "BG",
                LEFT,
                children=[
                    node("Title", at("ul", 4, 6, 170, 46), [label(30, ink, bold=True, least=18), says("book_medals")]),
                    count(at("ur", 262, 6, 130, 46), "16", "108"),
                    arrow_button("Sort", at("ur", 164, 0, 88, 58), filterCollectBtn=""),
                    known(pet_filter("Filter", at("ur", 0, 0, 154, 58)), petFilterInfo=""),
                    listed,
                    known(nothing("NoMatch", says("book_no_match"), fill(0, 0, 0, 66)), filterResultEmptyPage=""),
                ],
            ),
            known(
                nothing("EmptyPage", says("book_no_choose_01"), RIGHT, "UnlockIcon/pets", True),
                emptyPage="",
                **{"BookUI.medaldexEmptyPageCanvasGroup": ""},
            ),
        ],
        active=False,
    )
    return known(owner("Medaldex", page), Medaldex="", medaldexCanvasGroup="")


MEDALS = ("Vigour", "Valour", "Steadfastness", "Wisdom", "Calm", "Swiftness", "Two Blades", "the Rock", "Dawn")


def medals_of_one():
    """A creature with all that it has won, and a medal in full, which takes the page's place."""
    cell = lambda name, inner, active=None: node(name, None, (), [inner], active=active)
    spot = at("u", 0, 0, 88, 88)
    cells = [known(cell("Medal", medal("Comn_MedalIcon", 1, True, rect=spot), False), medalPrefab="")]
    cells += [
        cell(f"Example{i}", medal("Comn_MedalIcon", i, i in (1, 2, 4, 7), i == 7, rect=spot, called=f"Medal of {MEDALS[i - 1]}"))
        for i in range(1, 10)
    ]
    land = known(node("Land", fill(), [image("Pets/view_fire", sliced=False)]), elementBGImg="")
    stand = {
        "anchorMin": [0.5, 0],
        "anchorMax": [0.5, 0],
        "pivot": [0.5, 0],
        "offset": [0, 34],
        "sizeDelta": [10, 10],
        "scale": [0.7, 0.7, 1],
    }
    creature = known(
        node(
            "spine",
            stand,
            [part("SkeletonGraphic", skeleton="SkeletonData/CH_m00002", animation="MM_idle_001", isTarget=False), part("SpineMD")],
        ),
        spine="",
    )
    bar_ = known(
        node(
            "Bar",
            at("ul", 236, 150, 308, 28),
            [image("Panel/gauge"), part("ScrollBar", isInteractable=False, look={"disabled": "#FFFFFF"}, handle="./Area/Fill", size=0.44)],
            [node("Area", fill(4, 4, 4, 4), children=[node("Fill", fill(), [image("Panel/gauge_fill", gold)])])],
        ),
        scrollbar="",
    )
    page = known(
        owner(
            "MendalDisplayPage",
            node(
                "MendalDisplayPage",
                RIGHT,
                [part("CanvasGroup")],
                [
                    node(
                        "BG",
                        fill(),
                        children=[
                            node("View", at("ul", 0, 0, 214, 214), children=[land, creature]),
                            known(
                                text("Title", at("ul", 236, 8, 308, 84), "Flametail Fox: Medals", 30, bold=True, least=18, wraps=True),
                                TitleTxt="",
                            ),
                            count(at("ul", 236, 100, 308, 44), "4", "9"),
                            bar_,
                            node("Medals", fill(0, 0, 0, 236), [grid(104, 150, (7, 12), 5, (0, 0, 8, 0))], cells),
                        ],
                    )
                ],
                active=False,
            ),
            elementBG=["Pets/view_water", "Pets/view_fire", "Pets/view_wind"],
            MendalDetailUI="Popup/MendalDetailUI",
        ),
        MendalDisplayPage="",
        mendalDisplayPageCanvasGroup="",
        mendalDisplayPageRect="BG",
    )
    needs = ("Attack of 320", "Magic of 180", "Speed of 240", "HP of 3,200", "Defence of 150", "Ward of 150")
    demands = [
        node(
            f"Demand{i}",
            None,
            [image("Panel/round12", HOLLOW)],
            [
                known(text("Text", fill(16, 0, 50, 0), what, 22, ink, least=15), text_requirement=[""]),
                node(
                    "CheckFrame",
                    at("r", 10, 0, 32, 32),
                    [image("Panel/input")],
                    [node("Mark", fill(3, 3, 3, 3), [image("Panel/round6", good)], [picture("Sign", fill(2, 2, 2, 2), "Panel/check")])],
                ),
            ],
        )
        for i, what in enumerate(needs)
    ]
    gifts = (("it00001", "120"), ("it00002", "99.9K"), ("chest_silver", "1"), ("treat_cake", "3"), ("it00500", "5"))
    detail = owner(
        "MendalDetailUI",
        node(
            "MendalDetailUI",
            RIGHT,
            [part("CanvasGroup")],
            [
                sign("Back", at("ul", 0, 0, 68, 68), "Panel/back", "Hide", size=30),
                known(medal("MedalIcon", 7, True, rect=at("u", 0, 4, 132, 132)), MedalIcon=""),
                known(text("Title", at("u", 0, 142, 500, 46), "Medal of Two Blades", 30, ink, "Center", bold=True, least=18), TitleTxt=""),
                node("Demands", at("u", 0, 200, 548, 160), [grid(269, 46, 10, 2, (0, 0, 0, 0))], demands),
                node(
                    "Gifts",
                    at("u", 0, 374, 548, 96),
                    [row(14, "MiddleCenter")],
                    [
                        known(thing(f"Gift{i}", None, icon, amount, parts=[sized(88, 88)]), item_icons=[""])
                        for i, (icon, amount) in enumerate(gifts)
                    ],
                ),
                known(
                    node(
                        "Claim",
                        at("d", 0, 0, 320, 84),
                        (),
                        [node("Face", children=[known(node("Text", parts=[says("410018")]), GetButtonText="")])],
                        "MainButton",
                    ),
                    GetButton="",
                ),
            ],
            active=False,
        ),
    )
    return page, detail


# ---- clothes


SETS = (
    ("Egg Hunter", ("AT21002", "AT24103", "AT25001", "AT27003", "AT28002"), 5),
    ("Festival Night", ("AT30003", "AT24101", "AT25003", "AT26002"), 2),
    ("Little Captain", ("AT21006", "AT23004", "AT24102", "AT25002", "AT27001", "AT26003"), 1),
)


def clothes_row(name, called="", pieces=(), owned=0, active=None):
    """A set; the game makes the row higher for more than six pieces."""
    complete = bool(pieces) and owned == len(pieces)
    slots = []
    for i in range(12):
        cell = thing("Comn_BagItem", fill(), f"SuitIcon/{pieces[i]}" if i < len(pieces) else None, parts=[part("Image", isTarget=False)])
        if i < len(pieces) and i >= owned:
            cell["children"][0]["components"][0]["material"] = "Custom/UI/GrayScale"
        slots.append(
            node(f"Slot{i}", None, [image(color=NOTHING, target=True), part("ButtonPlus")], [cell], active=i < len(pieces) or not called)
        )
    made = node(
        name,
        {"sizeDelta": [540, 170]},
        [image("Panel/round16", DONE if complete else OPEN, target=True), part("ButtonPlus"), part("LayoutElement", least=[-1, 170])],
        [
            known(text("Name", across("u", 10, 36, 18, 70), called, 26, bold=True, least=17), NameTxt=""),
            known({**picture("Complete", at("ur", 18, 10, 36, 36), "Panel/check", color=good), "active": complete}, ClearIcon=""),
            node("Slots", fill(12, 12, 12, 56), [grid(82, 82, (4, 13), 6, (2, 0, 8, 0))], slots),
        ],
        active=active,
    )
    return owner("FashiondexItem", made, bg="./", slots=[f"./Slots/Slot{i}" for i in range(12)])


def value_row(name, icon="Icon/hp", what="", number="", active=None):
    """What a set adds to one of the values."""
    made = node(
        name,
        None,
        [image("Panel/round12", HOLLOW), sized(-1, 46)],
        [
            known(picture("Icon", at("l", 12, 0, 32, 32), icon), icon=""),
            known(text("Name", fill(56, 0, 110, 0), what, 23, soft, least=15), ValueName=""),
            known(text("Value", at("r", 16, 0, 100, 40), number, 25, good, "Right", bold=True), Value=""),
        ],
        active=active,
    )
    return owner("PetValueItem", made, valueDataDefine="GameData/ValueDataDefine.json")


def clothes_page():
    rows = [clothes_row(f"Example{i}", *one) for i, one in enumerate(SETS)]
    listed = known(
        endless("Sets", fill(0, 0, 0, 66), clothes_row("Set"), row(8, "UpperLeft", (4, 4, 4, 8), True, expandsWidth=True), rows),
        scroll="",
        scrollFocus="",
    )
    listed["components"].append(part("ScrollFocusController", scrollRect="./", viewport="./"))
    icons = [
        known(thing(f"Piece{i}", None, f"SuitIcon/{piece}", Select=i == 0, active=i < 5), itemIcons=[""])
        for i, piece in enumerate((*SETS[0][1], "AT21001", "AT21003"))
    ]
    chosen_one = node(
        "BG",
        fill(),
        children=[
            node(
                "TopGroup",
                across("u", 0, 48),
                children=[known(text("Title", fill(4, 0, 0, 0), "Egg Hunter", 30, ink, bold=True, least=18), effectTxt="")],
            ),
            node("Pieces", at("u", 0, 56, 548, 76), [grid(70, 70, (9, 0), 7, (2, 0, 2, 0))], icons),
            plate(
                "Piece",
                across("u", 146, 196),
                [
                    known(thing("Icon", at("l", 16, 0, 156, 156), "SuitIcon/AT21002", rarity="b"), showItemIcon=""),
                    known(text("Name", across("u", 18, 44, 194, 16), "Aviator's Cap", 28, ink, bold=True, least=18), titleTxt=""),
                    node(
                        "Ways",
                        fill(192, 12, 12, 70),
                        [grid(168, 54, 6, 2, (0, 0, 0, 0))],
                        [
                            known(way("Way", active=False), btnGoto=""),
                            way("Example0", "SourceIcon/mall", "Store"),
                            way("Example1", "SourceIcon/event", "Events"),
                        ],
                    ),
                    known(
                        text("NoWay", across("u", 76, 40, 194, 16), tr("book_no_source", "目前無法取得", "Nowhere to be had now"), 21, soft),
                        noneSourceTxt="",
                    ),
                ],
            ),
            node("Caption", across("u", 354, 36, 4, 4), [label(22, soft), tr("book_set_adds", "集齊後", "The whole set adds")]),
            known(
                node(
                    "Values",
                    across("u", 394, 162),
                    [row(8, "UpperLeft", column=True, expandsWidth=True)],
                    [known(value_row("Value", active=False), petValueItem=""), value_row("Example", "Icon/hp", "HP", "+60")],
                ),
                buffParent="",
            ),
        ],
    )
    chosen_one["children"][2]["children"][-1]["active"] = False
    chosen_one["active"] = False
    detail = known(
        owner(
            "FashionDetailPage",
            node(
                "FashionDetailPage",
                RIGHT,
                [part("CanvasGroup")],
                [
                    known(chosen_one, BG=""),
                    known(
                        nothing(
                            "EmptyPage", tr("book_choose_set", "選擇一件服飾", "Choose something to wear"), None, "UnlockIcon/wardrobe", True
                        ),
                        EmptyPage="",
                    ),
                ],
            ),
            valueDataDefine="GameData/ValueDataDefine.json",
        ),
        FashionDetailPage="",
        **{"BookUI.fashionDetailPageCanvasGroup": ""},
    )
    sums = (("Icon/hp", "HP", "+160"), ("Icon/attack", "Attack", "+6"), ("Icon/magic", "Magic", "+8"))
    values = window(
        "Values",
        fill(28, 28, 28, 92),
        [known(value_row("Value", active=False), petValueItem=""), *[value_row(f"Example{i}", *one) for i, one in enumerate(sums)]],
        row(8, "UpperLeft", (0, 0, 2, 8), True, expandsWidth=True),
    )
    adds = known(
        over(
            "FashionBuffPopup",
            "Adds",
            560,
            480,
            tr("book_sets_add", "套裝加成", "All sets together"),
            [
                known(values, ItemParent="Content"),
                known(
                    nothing(
                        "EmptyPage", tr("book_no_set", "還沒有集齊任何套裝", "No set is complete yet"), fill(28, 28, 28, 92), "UnlockIcon/wardrobe"
                    ),
                    EmptyPage="",
                ),
            ],
            valueDataDefine="GameData/ValueDataDefine.json",
        ),
        FashionBuffPopup="",
    )
    page = node(
        "ClothPanel",
        fill(),
        [part("CanvasGroup")],
        [
            known(
                node(
                    "BG",
                    LEFT,
                    children=[
                        node("Title", at("ul", 4, 6, 190, 46), [label(30, ink, bold=True, least=18), says("book_clothes")]),
                        count(at("ur", 174, 6, 160, 46), "8", "28"),
                        arrow_button("Sort", at("ur", 76, 0, 88, 58)),
                        sign("Bonus", at("ur", 0, 0, 66, 58), "Icon/power", "OnFashionBuffPopupBtnClick", size=40),
                        listed,
                    ],
                ),
                mainPanel="",
            ),
            detail,
            adds,
        ],
        active=False,
    )
    page["children"][0]["children"][2]["components"] = [does("SwitchSort")]
    return known(owner("Fashiondex", page), Fashiondex="", fashiondexCanvasGroup="")


# ---- treasures


def treasure():
    """A treasure with what it does, and where it lies."""
    ability = lambda i, called, level, about: known(
        owner(
            "AbilityInfo",
            node(
                f"Ability{i}",
                None,
                [row(2, "UpperLeft", column=True, expandsWidth=True)],
                [
                    node(
                        "Head",
                        None,
                        [row(8)],
                        [
                            known(node("Name", None, [label(24, ink, bold=True, text=called), FREE]), nameText=""),
                            node(
                                "Plate",
                                None,
                                [image("Panel/round12", gold), row(0, "MiddleCenter", (16, 16, 1, 2))],
                                [known(text("Level", None, level, 21, ink, bold=True), levelText="")],
                            ),
                        ],
                    ),
                    known(text("Text", None, about, 21, soft, wraps=True), descriptionText=""),
                ],
            ),
        ),
        **{"TreasureInfo.abilityInfos": [""]},
    )
    source = lambda name, icon=None, what="", active=None: way(name, icon, what, active, (-1, 64))
    chapters = [
        section(
            "ResourceGroup",
            says("book_source"),
            [
                known(source("BtnGoto", active=False), **{"BookUI.gotoButton": ""}),
                source("Example0", "SourceIcon/hunt", "Looking for eggs"),
                source("Example1", "SourceIcon/mall", "Store"),
            ],
            **{"BookUI.itemInfoPopupResourceToggle": ""},
        ),
        section(
            "EffectGroup",
            says("book_ability"),
            [
                ability(0, "Keen", "5", "Attack +3.5%"),
                ability(
                    1, "Deep Breath", "12", "Begins each fight with a shield of 8% of its HP, and gives half of it to the weakest friend"
                ),
            ],
            **{"BookUI.itemInfoPopupEffectToggle": ""},
        ),
    ]
    known(chapters[0], **{"BookUI.itemInfoPopupResourceGroup": ""})
    known(chapters[1], **{"BookUI.itemInfoPopupEffectGroup": ""})
    made = node(
        "ItemInfoPopup",
        RIGHT,
        [part("CanvasGroup")],
        [
            known(thing("Icon", at("ul", 4, 4, 128, 128), "GemIcon/sea_3", rarity="a"), itemIcon=""),
            known(text("Name", at("ul", 156, 34, 384, 60), "Tear of the Deep", 32, ink, bold=True, least=20), nameText=""),
            known(
                window("Chapters", fill(0, 0, 0, 150), chapters, row(8, "UpperCenter", (2, 2, 2, 12), True, expandsWidth=True)),
                **{"BookUI.itemInfoPopupScrollContent": "Content"},
            ),
        ],
        active=False,
    )
    return known(owner("TreasureInfo", made), itemInfoPopup="", itemInfoPopupCanvasGroup="", itemInfoPopupRect="")


# ---- research


def notes():
    """A notebook about one creature: what to find out, and what that brings."""
    ring = f'<path d="M14 34V16a10 10 0 0 1 20 0V26" fill="none" stroke="{ink}" stroke-width="9" stroke-linecap="round"/>'
    ring += '<path d="M14 34V16a10 10 0 0 1 20 0V26" fill="none" stroke="#C9D5E8" stroke-width="4" stroke-linecap="round"/>'
    theme.save("Panel/spiral", theme.svg(48, 44, f'<circle cx="14" cy="35" r="7" fill="{ink}" fill-opacity=".35"/>' + ring))

    def stamp(name, number="", isClear=False, active=None):
        made = node(
            name,
            None,
            [sized(84, 82)],
            [
                node("Ring", at("u", 0, 2, 52, 52), [image("Panel/disc", line, sliced=False)]),
                known(node("Clear", at("u", 0, 0, 56, 56), [image("Event/stamp", sliced=False)], active=isClear), clearIcon=""),
                known(text("Number", across("d", 0, 26), number, 22, soft, "Center", bold=True), targetText=""),
            ],
            active=active,
        )
        return owner("MissionItemClearStamp", made)

    def mission(name, what="", now="", steps=(), active=None):
        made = node(
            name,
            {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 100]},
            [image("Panel/row"), sized(-1, 100)],
            [
                known(text("Title", fill(24, 6, 470, 4), what, 25, ink, bold=True, wraps=True, least=16), titleText=""),
                node(
                    "Now",
                    at("r", 380, 1, 76, 52),
                    [image("Panel/round12", chosen)],
                    [known(text("Text", fill(4, 0, 4, 0), now, 28, accent, "Center", bold=True, least=16), nowText="")],
                ),
                known(
                    node(
                        "Stamps",
                        at("r", 16, 2, 352, 82),
                        [row(4)],
                        [
                            known(stamp("Stamp", active=False), clearStampTemplate=""),
                            *[stamp(f"Example{i}", str(step), step <= int(now)) for i, step in enumerate(steps)],
                        ],
                    ),
                    clearStampContainer="",
                ),
            ],
            active=active,
        )
        return owner("MissionItem", made)

    tasks = (
        ("Train Flametail Fox", "4", (1, 3, 6, 10)),
        ("Medals won by Flametail Fox", "4", (1, 3, 6)),
        ("Skills learned by Flametail Fox", "7", (2, 4, 7)),
    )
    listed = window(
        "Missions",
        fill(24, 186, 24, 104),
        [known(mission("Mission", active=False), missionItemTemplate=""), *[mission(f"Example{i}", *one) for i, one in enumerate(tasks)]],
        row(8, "UpperLeft", (4, 4, 2, 8), True, expandsWidth=True),
    )
    bar_ = known(
        node(
            "Bar",
            across("d", -2, 28),
            [image("Panel/gauge"), part("ScrollBar", isInteractable=False, look={"disabled": "#FFFFFF"}, handle="./Area/Fill", size=0.7)],
            [node("Area", fill(4, 4, 4, 4), children=[node("Fill", fill(), [image("Panel/gauge_fill", gold)])])],
        ),
        rewardProgressBar="",
    )
    phases = []
    for i, (icon, amount) in enumerate(
        (("it00002", "500"), ("it00500", "3"), ("chest_silver", "1"), ("it00001", "60"), ("chest_gold", "1"))
    ):
        place_ = {
            "anchorMin": [(i + 1) / 5, 0],
            "anchorMax": [(i + 1) / 5, 0],
            "pivot": [0.5, 0],
            "offset": [-4, -6],
            "sizeDelta": [104, 148],
        }
        inner = words(Mark__accText=str(2 * i + 2))
        inner.append(
            {
                "name": "Item",
                "children": thing("", None, icon, amount)["children"]
                + [{"name": "signObj", "active": i < 2}, {"name": "canRewardObj", "active": i == 2}],
            }
        )
        inner.append({"name": "redDot", "active": i == 2})
        phases.append(known(node(f"Phase{i}", place_, (), inner, "ChallengeAccItem"), rewardPhaseItems=[""]))
    popup = over(
        "BookNotePopupUI",
        "BookNotePopupUI",
        920,
        640,
        says("book_notes"),
        [
            node("Spiral", {**across("u", -18, 44, 40, 72)}, [image("Panel/spiral", sliced=False, imageType="Tiled")]),
            known(listed, missionContent="Content"),
            node("Gifts", across("d", 22, 160, 28, 56), children=[bar_, *phases]),
        ],
        leave="Close",
        active=None,
        animator="./",
    )
    card_ = popup["children"][1]
    known(card_["children"][-1], closeButton="")
    popup["components"] = [part("CanvasGroup"), part("Animator", machine="Controller/BookNotes")]
    save_part(popup)
    fade = lambda name, a, b, to=(): {
        "name": name,
        "clip": {"length": 0.2, "curves": [{"path": "", "value": "alpha", "keys": [[0, a], [0.2, b]]}]},
        **({"transitions": list(to)} if to else {}),
    }
    save_widget(
        {
            "parameters": {"FadeOut": "Trigger"},
            "states": [fade("booknotepopup_in", 0, 1, [{"to": "booknotepopup_out", "when": ["FadeOut"]}]), fade("booknotepopup_out", 1, 0)],
        },
        "Controller/BookNotes",
    )


# ---- the book itself


def bookmarks():
    """The tabs stick out of the book's upper edge."""
    tabs = []
    for i, (kind, icon, _) in enumerate(PAGES):
        field = "bookSecondPanel" + kind
        inner = [
            known(node("Select", fill(0, -6, 0, -10), [image("Panel/tab_open")], active=i == 0), **{field + "Select": ""}),
            picture("Icon", at("u", 0, 10, 58, 58), icon),
        ]
        if kind != "Cloth":
            inner.append(known(node("NoticeItem", at("ur", -6, -6, 30, 30), template="NoticeItem"), **{field + "Notice": ""}))
        made = node(
            f"{kind}Btn",
            at("c", 64 + 130 * i, 294, 120, 84),
            [image("Panel/tab", target=True), part("Toggle", isOn=i == 0, mark="./Select")],
            inner,
        )
        tabs.append(known(made, **{field + "Toggle": ""}))
    made = node("BookSecondPanel", fill(), [part("CanvasGroup"), part("ToggleGroup")], tabs, active=False)
    return known(made, bookSecondPanel="", bookSecondPanelCanvasGroup="", bookSecondPanelToggleGroup="")


def cover():
    """What stands on the closed book, and the four ways into it."""
    ways = []
    for i, (kind, icon, id) in enumerate(PAGES):
        face = [
            picture("Icon", at("l", 22, 0, 76, 76), icon),
            node("Text", fill(116, 0, 60, 0), [part("Label", style={"size": 32, "align": "Left"}), says(id)]),
            node("Next", at("r", 22, 0, 30, 30), [image("Panel/next", accent, sliced=False)]),
        ]
        inner = [node("Face", children=face)]
        if kind != "Cloth":
            inner.append(
                known(node("Notice", at("ur", -8, -8, 32, 32), [image("Panel/dot", sliced=False)], active=i == 0), **{kind + "Notice": ""})
            )
        ways.append(known(node(f"{kind}Btn", at("c", 330, 170 - 124 * i, 440, 104), (), inner, "PlainButton"), **{kind + "Btn": ""}))
    line_ = lambda name, y, size, what, field, color=soft: known(
        told(name, at("c", 0, y, 350, 36), what, size, color, "Center", bold=True, least=14), **{field: ""}
    )
    plate_ = node(
        "textRoot",
        at("c", -244, -214, 372, 118),
        [part("CanvasGroup")],
        [
            line_("Name", 31, 28, "Maple", "NameTxt", ink),
            line_("Since", -1, 21, "2026/03/14", "CreateTimeTxt"),
            line_("Days", -29, 21, "128 days on the road", "TravelTimeTxt"),
        ],
    )
    return known(
        node("BookPanel", fill(), [part("CanvasGroup")], [known(plate_, textRootCanvasGroup=""), *ways]),
        BookPanel="",
        BookPanelCanvasGroup="",
    )


def book():
    shown = node(
        "Book",
        at("c", 0, -44, 10, 10),
        [part("SkeletonGraphic", skeleton="SkeletonData/CollectionBook", animation="float", isTarget=False), part("ClipPlayer")],
    )
    icon = lambda name, sprite, field, on: known(
        {**picture(name, at("c", 0, 60, 170, 170), sprite, color="#FFFFFFB3"), "active": on}, **{field: ""}
    )
    empty = known(
        node(
            "EmptyPage",
            RIGHT,
            [part("CanvasGroup")],
            [
                icon("Icon_Mobs", "UnlockIcon/pets", "bestiaryEmptyPageIconMobs", True),
                icon("Icon_Item", "GemIcon/sea_5", "bestiaryEmptyPageIconItem", False),
                known(
                    text("Text_None", at("c", 0, -80, 420, 80), says("book_no_choose_01"), 26, soft, "Center", wraps=True),
                    bestiaryEmptyPageTextNone="",
                ),
            ],
        ),
        bestiaryEmptyPage="",
        bestiaryEmptyPageCanvasGroup="",
    )
    beasts = known(
        node(
            "BestiaryPanel",
            fill(),
            [part("CanvasGroup")],
            [known(node("BG", LEFT, template="Bestiary"), Bestiary="", bestiaryScrollViewportRect="ScrollView"), empty],
            active=False,
        ),
        bestiaryCanvasGroup="",
    )
    pet = known(
        node("PetDetailInfo", RIGHT, [part("CanvasGroup")], template="PetDetailInfo", active=False),
        petDetailInfo="",
        petDetailInfoCanvasGroup="",
        petDetailPopupRect="",
    )
    blocker = known(
        node("TransitionInputBlocker", {**fill(), "sizeDelta": [4000, 4000]}, [image(color="#00000000", target=True)], active=False),
        transitionInputBlocker="",
    )
    save_screen(
        "BookUI",
        [
            place("Desk"),
            bookmarks(),
            known(shown, BookSkeleton="", BookAnimation=""),
            cover(),
            title_bar(tr("book", "收藏書", "Album")),
            known(sign("HelpBtn", at("ur", 24, 14, 72, 70), "Icon/help", "OpenWebUrl", size=44), HelpBtn=""),
            beasts,
            medals_page(),
            clothes_page(),
            node("Popup", fill(), children=[pet, *medals_of_one(), treasure()]),
            known(node("Notes", fill(), template="BookNotePopupUI", active=False), bookNotePopup=""),
            blocker,
        ],
        duration=0.25,
    )


def all():
    medal_icon()
    notes()
    book()
