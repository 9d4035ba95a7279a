"""Small windows over the game: what is bought, opened or used, and how much of it; and the shelf of special offers."""
import json
import os

from parts import *

DIM = "#0F1E3899"


def popup(kind, width, height, title, children, field=None, more=(), rect=None, card_parts=(), **fields):
    """A card over the darkened game; a tap beside it closes it."""
    head = text("Title", across("u", 20, 52, 72, 72), title, 36, ink, "Center", bold=True, least=22)
    if field:
        known(head, **{field: ""})
    save_screen(
        kind,
        [
            node("Dim", fill(-2000, -2000, -2000, -2000), [image(color=DIM, target=True), does("OnBack")]),
            node(
                "Card",
                rect or at("c", 0, 0, width, height),
                [image("Panel/card", target=True), *card_parts],
                [*([head] if title else []), *children, sign("Close", at("ur", -20, -20, 68, 68), "Panel/cross", "OnBack", size=32)],
            ),
            *more,
        ],
        **fields,
    )


def growing(kind, width, children, **fields):
    """A card that is as high as what it holds just now."""
    save_screen(
        kind,
        [
            node("Dim", fill(-2000, -2000, -2000, -2000), [image(color=DIM, target=True), does("OnBack")]),
            node(
                "Card",
                at("c", 0, 0, width, 300),
                [
                    image("Panel/card", target=True),
                    row(18, "UpperCenter", (32, 32, 24, 28), True, expandsWidth=True),
                    part("SizeFitter"),
                ],
                children,
            ),
        ],
        **fields,
    )


def laid(made, width=-1, height=-1, flexible=None):
    """How large something is in a row."""
    made.setdefault("components", []).append(sized(width, height, flexible))
    return made


def stepper(rect=None, amount="1", **fields):
    """The shared one; its parts bear the names that a class asks for."""
    made = node("Stepper", rect, children=words(Count__Text=amount), template="CountAdjust")
    return known(
        made,
        **{
            field: {"add": "Add", "sub": "Sub", "min": "Min", "max": "Max", "count": "Count/Text", "all": ""}[way]
            for field, way in fields.items()
        },
    )


def quantity(count="1", **fields):
    """A quantity to choose, on a line of its own."""
    return node("Amount", None, [sized(-1, 72)], [stepper(at("c", 0, 0, 424, 72), count, **fields)])


def buttons(*made):
    return node("Buttons", None, [row(16, expandsWidth=True, expandsHeight=True), sized(-1, 84)], made)


def title(what, field=None):
    made = text("Title", None, what, 36, ink, "Center", bold=True, least=22)
    return known(made, **{field: ""}) if field else made


def buying():
    inside = [
        ("it00700", "10", "b"),
        ("it00301", "3", "a"),
        ("it00002", "5K", "c"),
        ("egg_gold", "1", "s"),
        ("it00500", "5", "b"),
        ("it00015", "2", "a"),
    ]
    single = known(
        node(
            "Single",
            None,
            [sized(124, 124)],
            [known(thing("Item", fill(), "it00700", rarity="b"), itemIcon=""), known(beast("Pet", fill(), active=False), beastIcon="")],
        ),
        singleItemGroup="",
    )
    names = node(
        "Words",
        None,
        [row(6, "MiddleLeft", column=True, expandsWidth=True), sized(-1, -1, [1, -1])],
        [
            known(text("Name", None, "Traveller's pack", 30, bold=True, wraps=True), nameTxt=""),
            known(text("Left", None, "12 left", 24, accent, bold=True), amountTxt=""),
        ],
    )
    several = known(
        node(
            "Inside",
            None,
            [image("Panel/round16", well), row(12, "UpperCenter", (16, 16, 14, 14), True, expandsWidth=True)],
            [
                known(
                    node(
                        "Things",
                        None,
                        [part("GridLayout", cellSize=[84, 84], spacing=[12, 12], fixedCount=6, align="MiddleCenter")],
                        [known(thing("Thing", None, active=False), itemIconPrefab="")] + [thing("Example", None, *one) for one in inside],
                    ),
                    multiItemContent="",
                ),
                known(text("Detail", None, "Pets like it best after a walk.", 22, soft, wraps=True), detailTxt=""),
            ],
        ),
        multiItemGroup="",
    )
    tickets = known(
        quantity("2", plusBtn="add", minusBtn="sub", minBtn="min", maxBtn="max", quantityTxt="count"),
        ticketsPage="",
    )
    total = node(
        "Total",
        None,
        [image("Panel/round16", well), sized(-1, 72)],
        [
            known(text("Price", fill(20, 0, 226, 0), "Pay 1,200 Coins", 28, ink, bold=True, least=18), contentTxt=""),
            known(money("Owned", "99.9K", "it00002", False, rect=at("r", 14, 0, 196, 52)), tokenInfo=""),
        ],
    )
    cost = known(spend("Cost", None, "120"), costBtn="", costText="Face/Price/Text")
    cost["active"] = False
    growing(
        "ComnUI_BuyItem",
        680,
        [
            title("Buy items", "titleTxt"),
            node("Head", None, [row(20, "MiddleLeft")], [single, names]),
            several,
            tickets,
            total,
            buttons(
                known(button("Cancel", None, "Plain", tr("ui_cancel", "取消", "Cancel")), cancelBtn=""),
                known(button("Confirm", None, "Main", tr("ui_buy", "購買", "Buy")), confirmBtn=""),
                cost,
            ),
        ],
    )


def small_button(name, rect, look, operation):
    return node(
        name,
        rect,
        [does(operation)],
        [node("Face", children=[node("Icon", at("c", 0, 0, 20, 20), [part("Image", sprite=f"Panel/{look}", color=accent)])])],
        "IconButton",
    )


def choosing():
    """What lies in a box: the player picks some of it, or sees what may come out."""

    def pick(name, one=None, count="0", chosen_=False, active=None):
        return owner(
            "BagItemSetting",
            node(
                name,
                None if one else {"sizeDelta": [148, 190]},
                [image("Panel/row_chosen" if chosen_ else "Panel/row", target=True)],
                [
                    thing("Comn_BagItem", at("u", 0, 12, 108, 108), *(one or ())),
                    known(
                        node(
                            "Amount",
                            across("d", 14, 44, 12, 12),
                            [image("Panel/round12", well)],
                            [text("Quantity", fill(), "× " + (one[1] if one else ""), 24, ink, "Center", bold=True)],
                            active=False,
                        ),
                        quantityGroup="",
                    ),
                    known(
                        node(
                            "Pick",
                            across("d", 12, 48, 10, 10),
                            children=[
                                known(small_button("Minus", at("l", 0, 0, 48, 48), "minus", "BtnMinus"), btnMinus=""),
                                known(text("Count", fill(50, 0, 50, 0), count, 26, ink, "Center", bold=True), quantity=""),
                                known(small_button("Add", at("r", 0, 0, 48, 48), "plus", "BtnAdd"), btnAdd=""),
                            ],
                        ),
                        quantityGroupPro="",
                    ),
                ],
                active=active,
            ),
        )

    shown = {
        "Bg": "./",
        "Frame": "./",
        "ItemIcon": "./Icon",
        "Icon": "./Icon/Icon",
        "RareGroup": "./Icon/Rarity",
        "Select": "./Icon/Select",
        "Quantity": "./Icon/Amounts/Amount",
        "Percentage": "./Percentage",
    }
    chance = node(
        "Chance",
        {"sizeDelta": [304, 104]},
        [image("Panel/row", target=True), part("ComnItemBag", **shown)],
        [thing("Icon", at("l", 12, 0, 80, 80)), text("Percentage", fill(104, 0, 18, 0), "12.5%", 28, accent, "Right", bold=True)],
        active=False,
    )
    contents = (
        (("it00500", "5", "b"), "2", True),
        (("it00700", "20", "c"), "0", False),
        (("feed_speed_3", "3", "a"), "1", True),
        (("it00301", "5", "a"), "0", False),
        (("sea_3", "1", "s"), "0", False),
        (("treat_cake", "10", "b"), "0", False),
        (("egg_wind", "1", "a"), "0", False),
    )
    cells = [known(pick("Pick", active=False), cloneObj=""), known(chance, longCloneObj="")]
    cells += [pick("Example", *one) for one in contents]
    layout = grid(148, 190, (12, 12), 4, (10, 10, 10, 16))
    listed = known(window("List", fill(4, 4, 4, 4), cells, layout), content="Content", gridLayoutGroups="Content")
    presets = [
        known(node("Common", None, [layout], active=False), commonItemSetting=""),
        known(node("Long", None, [grid(304, 104, (12, 12), 2, (10, 10, 10, 16))], active=False), longItemSetting=""),
    ]
    box_ = [
        known(
            node("Box", at("ul", 28, 92, 128, 128), children=[known(thing("Icon", fill(), "chest_gold", rarity="a"), itemIcon="")]),
            itemIconRoot="",
        ),
        known(text("Name", at("ul", 172, 92, 196, 128), "Festival Choice Box", 26, ink, bold=True, wraps=True, least=18), titleSecond=""),
        plate(
            "About",
            at("ul", 28, 236, 340, 124),
            [
                known(
                    text(
                        "Detail",
                        fill(16, 10, 16, 10),
                        "Take out what you need most: three picks in each box.",
                        22,
                        soft,
                        wraps=True,
                        least=16,
                        anchor="Top",
                    ),
                    detail="",
                )
            ],
        ),
        node(
            "Boxes",
            at("ul", 28, 376, 340, 44),
            [row(10, "MiddleCenter")],
            [
                text("What", None, tr("ui_chosen", "已選", "Chosen"), 24, soft),
                known(text("Quantity", None, "3/5", 32, accent, bold=True), quantity=""),
            ],
        ),
        node(
            "Steps",
            at("ul", 28, 430, 340, 64),
            [row(8, "MiddleCenter")],
            [
                known(
                    laid(button(name, None, "Plain", what, operation, size=20), 78, 60),
                    **{field: ""},
                )
                for name, what, operation, field in (
                    ("Min", tr("ui_least", "最少", "Min"), "BtnMin", "btnMin"),
                    ("Minus", "−", "BtnMinus", "btnMinus"),
                    ("Add", "+", "BtnAdd", "btnAdd"),
                    ("Max", tr("ui_most", "最多", "Max"), "BtnMax", "btnMax"),
                )
            ],
        ),
        known(button("Confirm", at("dl", 28, 28, 340, 88), "Main", tr("ui_open", "開啟", "Open"), "OnUse", size=32), btnConfirm=""),
    ]
    popup(
        "SelectableItemUI",
        1096,
        640,
        "Festival Choice Box",
        [*box_, plate("Inside", fill(392, 28, 24, 88), [listed]), *presets],
        field="titleItem",
    )


# ---- time that can be shortened


def faster(kind, what, times, step, confirm, more=(), active=None, icon=("it00301", "15", "a"), name="Tickets"):
    """How long something still takes, and how much of that goes."""
    time = lambda child, y, icon_, title_, value, color, field: node(
        child,
        across("u", y, 56, 164, 0),
        [image("Panel/round16", well)],
        [
            picture("Icon", at("l", 14, 0, 34, 34), icon_),
            text("Title", fill(60, 0, 130, 0), title_, 23, soft, least=15),
            known(text("Value", at("r", 18, 0, 120, 50), value, 30, color, "Right", bold=True), **{field: ""}),
        ],
    )
    return owner(
        kind,
        node(
            name,
            None,
            [row(18, "UpperCenter", column=True, expandsWidth=True)],
            [
                node(
                    "Times",
                    None,
                    [sized(-1, 144)],
                    [
                        known(thing("Icon", at("l", 0, 0, 144, 144), *icon), itemIcon=""),
                        time("Left", 8, "Icon/time", tr("ui_time_left", "剩餘時間", "Time left"), times[0], ink, "TimeLeft"),
                        time("Minus", 80, "Icon/speed", tr("ui_time_saved", "縮短", "Saved"), times[1], good, "MinusTime"),
                    ],
                ),
                *([known(text("Content", None, what, 23, soft, "Center", wraps=True), contentTxt="")] if what else []),
                *step,
                *more,
                laid(confirm, -1, 84),
            ],
            active=active,
        ),
    )


def shortening():
    steps = quantity(
        "3", addButton="add", minusButton="sub", cachedMinButton="min", cachedMaxButton="max", quantity="count"
    )
    tickets = faster(
        "TicketsPage",
        "A speed-up ticket saves ten minutes.",
        ("05:42", "00:30"),
        [known(steps, quantityGroup="")],
        known(button("Use", None, "Main", tr("ui_use", "使用", "Use"), size=32), btn=""),
    )
    advert = faster(
        "AdPage",
        None,
        ("05:42", "01:00"),
        [],
        known(button("Watch", None, "Good", tr("ui_watch", "觀看影片", "Watch"), size=32), btn=""),
        active=False,
        icon=("Image/comn_icon_ad", "3"),
        name="Advert",
    )
    advert["owner"]["adImage"] = "Image/comn_icon_ad"
    growing(
        "ComnUI_UseItem",
        620,
        [
            title(tr("ui_faster", "加速", "Make it faster")),
            known(tickets, ticketsPage="", csTicketsPage=""),
            known(advert, adPage="", csAdPage=""),
        ],
    )
    steps = quantity("3", addButton="add", minusButton="sub", minButton="min", maxButton="max", quantity="count")
    confirm = known(button("Use", None, "Main", tr("ui_use", "使用", "Use"), size=32), btn="")
    page = faster("GeneTicketsPage", None, ("05:42", "00:30"), [steps], confirm)
    growing("FarmGeneCdUI", 620, [title(tr("ui_faster", "加速", "Make it faster")), known(page, ticketsPage="", geneTicketsPage="")])


# ---- a creature from the store


def creature():
    """The page of a creature's details, with what it costs below its skills."""
    with open(os.path.join(theme.CATALOG, "UI/BeastDetailUI.json"), encoding="utf-8") as file:
        made = json.load(file)
    made["name"] = "StoreUI_BeastDetail"
    own = made["components"][0]
    own.update(
        type="StoreUI_BeastDetail",
        contentTxt="Card/Buy/Price",
        amountTxt="Card/Buy/Left",
        confirmBtn="Card/Buy/Confirm",
        petGroupLevelStar="Card/Buy/Stars",
    )
    parts_ = made["children"][1]["children"]
    skills = next(one for one in parts_ if one["name"] == "Skills")
    skills["rect"] = fill(24, 140, 564, 242)
    stars = [picture(f"Star{i}", at("l", 36 * i, 0, 36, 36), "Panel/star_0") for i in range(3)]
    strip = plate(
        "Buy",
        at("dl", 24, 24, 600, 104),
        [
            node(
                "Stars",
                at("ul", 18, 12, 110, 36),
                [
                    part(
                        "PetLevelStar",
                        isShow=True,
                        colorGroup=[f"Panel/star_{i}" for i in range(6)],
                        stars=[f"Card/Buy/Stars/Star{i}" for i in range(3)],
                    )
                ],
                stars,
            ),
            text("Left", at("ul", 140, 12, 200, 36), "3 left", 22, soft, least=15),
            text("Price", at("dl", 18, 10, 322, 44), "1,200 Coins", 28, ink, bold=True, least=17),
            button("Confirm", at("r", 14, 0, 232, 80), "Main", tr("ui_buy", "購買", "Buy"), size=30),
        ],
    )
    parts_.insert(parts_.index(skills) + 1, strip)

    # Who it may be.
    of = {one["name"]: one for one in parts_}
    known_skills = (
        ("fire_claw", "25", "Fire Claw", "Fire", "Single", "Scratches one enemy for 118% fire damage."),
        ("fire_wave", "10", "Ember Wave", "Fire", "All", "A wave of embers rolls over all enemies for 74% damage."),
        ("support_cheer", "5", "Cheer", "Help", "Team", "The whole team hits 15% harder for two rounds."),
    )
    for icon, count, name, kind, reach, what in known_skills:
        told = words(Icon=[part("Image", sprite=f"SkillIcon/{icon}")], Count__Text=count, NameBg__Title=name, Detail=what)
        tags = node("Tags", children=words(Tag1__Text=kind, Tag2__Text=reach) + [node("Tag3", active=False)])
        skill = node("Example", None, [sized(-1, 152)], [*told, tags, node("LevelUp", active=False)], "SkillInfo")
        skills["children"][0]["children"].append(skill)
    pet = [part("Image", sprite="BeastIcon/beast_002", switchedOn=True)], [part("Image", sprite="Image/comn_icon_s", switchedOn=True)]
    of["beastInfo"]["children"] = words(
        beastIcon__Icon=pet[0],
        beastIcon__Rarity=pet[1],
        Head__nameText="Flametail Fox",
        Head__typeGroup__Type__typeText="Attacker",
        Head__typeGroup__SubType__subTypeText="Burner",
        abilityGroup__abilityNameText="Warm Fur",
        abilityGroup__Level__abilityLevelText="1",
        abilityGroup__abilityDescriptionText="Fire hurts the whole team 8% less",
    )
    next(one for one in of["Health"]["children"] if one["name"] == "hpScrollbar")["components"][1]["size"] = 1
    of["Close"]["children"][0]["children"][0]["components"][0]["color"] = accent
    numbers = of["Health"]["children"][-1]["children"]
    for one, much in ((numbers[0], "3,120"), (numbers[2], "3,120")):
        one["components"][0]["text"] = much
    of["fightQualityInfo"]["children"] = words(
        Values__hp__hpText="3,120",
        Values__attack__physicalAttackText="486",
        Values__defence__physicalDefenseText="352",
        Values__magic__magicAttackText="214",
        Values__ward__magicDefenseText="308",
        Values__speed__speedText="127",
        Rates__criticalRate__criticalRateText="12%",
        Rates__fireDamageRate__fireDamageRateText="8%",
    )
    save_drawn(made)


# ---- special offers


def special():
    """One large offer after the other, from top to bottom; a mark on the right stands for each."""
    offers = ("bg_007", "bg_008", "bg_009")

    def banner(name, art, active=None):
        return node(
            name,
            None,
            [],
            [
                node("AdImage", fill(), [image(f"Shop/{art}", sliced=False)]),
                button("Button", at("dr", 36, 32, 288, 88), "Main", tr("ui_look", "看看", "Have a look"), size=30),
            ],
            active=active,
        )

    def mark(name, isLit=False, active=None):
        shown = [image("Panel/disc", "#808080" if isLit else WHITE, target=True, sliced=False), part("ButtonPlus"), sized(36, 36)]
        return node(name, None, shown, active=active)

    cells = [known(banner("ShopItem", offers[0], False), _shopItem="")] + [banner("Example", art) for art in offers]
    column = {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 576]}
    held = [
        image(color=NOTHING, target=True),
        part("Mask"),
        part("ScrollArea", isHorizontal=False, content="./Viewport/Content"),
        part("AutoAdsorbScrollViewV2"),
    ]
    pages = known(node("Content", column, [grid(1144, 576, (0, 0), 1, (0, 0, 0, 0))], cells), _autoAdsorbScrollViewV2Content="")
    marks = node(
        "ButtonContent",
        at("r", 18, -40, 44, 300),
        [row(20, "MiddleCenter", column=True)],
        [known(mark("ButtonTag", active=False), _buttonTag="")] + [mark("Example", i == 0) for i in range(3)],
    )
    save_screen(
        "ShopSpecialUI",
        [
            meadow(),
            title_bar("Special offers", known(money("Mobi", "1,250"), mobiInfo=""), field="_title"),
            node("Frame", at("c", -24, -42, 1168, 604), [image("Panel/card")]),
            known(
                node("Scroll View", at("c", -24, -40, 1144, 576), held, [node("Viewport", fill(), children=[pages])]),
                _autoAdsorbScrollViewV2="",
            ),
            known(marks, _buttonContent=""),
        ],
        _spriteAtlas="Shop",
    )


def thing_itself():
    """A thing in full: its picture, how many the player has, and what it is."""
    frame = [
        known(node("Below", fill(), [image("ItemIcon/bottom_a012", sliced=False)]), bottomFrame=""),
        known(picture("Icon", fill(24, 24, 24, 24), "ItemIcon/it00500"), icon=""),
        known(node("Frame", fill(), [image("ItemIcon/frame_a002", sliced=False)]), frame=""),
    ]
    growing(
        "ItemPopuplnfo",
        560,
        [
            node("Picture", None, [sized(-1, 190)], [node("Frame", at("c", 0, 0, 190, 190), children=frame)]),
            known(text("Name", None, "Growth Fruit", 34, ink, "Center", bold=True, least=20), nameText=""),
            node(
                "Kinds",
                None,
                [row(16, "MiddleCenter")],
                [
                    known(text("Kind", None, "Food", 24, soft), categoryDesc=""),
                    node("Mark", None, [image("Panel/disc", soft, sliced=False), sized(8, 8)]),
                    text("Have", None, tr("ui_you_have", "持有", "You have"), 24, soft),
                    known(text("Owned", None, "12", 26, accent, bold=True), aount=""),
                ],
            ),
            node(
                "About",
                None,
                [image("Panel/round16", well), row(0, "MiddleCenter", (24, 24, 16, 18), True, expandsWidth=True)],
                [
                    known(
                        text("Text", None, "A pet that eats it becomes fonder of you and grows a little.", 24, ink, "Center", wraps=True),
                        desc="",
                    )
                ],
            ),
        ],
    )


# ---- lessons in pictures


def lesson():
    """Pages stand in a row behind a window; the last one has the button that closes it."""
    wide, high = 1012, 488
    page = lambda name, art, active=None: node(name, None, [image(f"GuideImages/{art}", sliced=False), sized(wide, high)], active=active)
    pages = [known(page("Page", "guide_gacha_01_en", False), imageObject="")] + [page("Example", f"guide_gacha_0{i}_en") for i in (1, 2)]
    held = [
        image(color=NOTHING, target=True),
        part("Mask"),
        part("ScrollArea", isHorizontal=False, isVertical=False, content="./Pages"),
        part("TutorialPictureUISwipePager", tutorialPictureUI=".", scrollRect="./", contentTarget="./Pages"),
    ]
    line_ = {"anchorMin": [0, 0], "anchorMax": [0, 1], "pivot": [0, 0.5], "sizeDelta": [wide, 0]}
    strip = known(
        node("Pages", line_, [row(0, "MiddleLeft"), part("SizeFitter", fitsWidth=True, fitsHeight=False)], pages), contentTarget=""
    )
    marks = [
        known(
            node(
                f"Mark{i}",
                None,
                [image(f"Guide/page_{'other' if i else 'here'}", target=True, sliced=False), does("OnClik", i), sized(32, 32)],
                active=i < 2,
            ),
            uiButton=[""],
        )
        for i in range(8)
    ]
    arrow = lambda name, corner, icon, way: known(
        sign(name, at(corner, -30, 4, 72, 72), icon, "OnClikBtn", way, size=32), **{f"arrow{name}": ""}
    )
    save_screen(
        "TutorialPictureUI",
        [
            node("Dim", fill(-2000, -2000, -2000, -2000), [image(color=DIM, target=True)]),
            node(
                "Card",
                at("c", 0, 0, 1060, 680),
                [image("Panel/card", target=True)],
                [
                    known(text("Title", across("u", 16, 56, 80, 80), "Wishes", 36, ink, "Center", bold=True, least=22), title=""),
                    known(node("Window", at("u", 0, 84, wide, high), held, [strip]), scrollRect=""),
                    arrow("Left", "l", "Panel/back", 0),
                    arrow("Right", "r", "Panel/next", 1),
                    node("Marks", at("d", 0, 36, 400, 40), [row(12, "MiddleCenter")], marks),
                    known(
                        button("Close", at("dr", 24, 18, 260, 76), "Main", tr("ui_got_it", "我知道了", "Got it"), "OnBack", size=28),
                        closeUIBtn="",
                    ),
                ],
            ),
        ],
        green="Guide/page_here",
        red="Guide/page_other",
    )


def all():
    thing_itself()
    lesson()
    buying()
    choosing()
    shortening()
    creature()
    special()
