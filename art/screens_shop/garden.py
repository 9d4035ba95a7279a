"""Small things of the farm: what works for the player just now, the owner's view of his yard, and widgets."""
from dialogs import buttons, growing, title
from parts import *
from quests import picture_in_row


def effects():
    def effect(name, icon, what, left, size, active=None):
        filled = image("Panel/plain", good, sliced=False, imageType="Filled", fillMethod="Horizontal", fillOrigin="Left", fillAmount=size)
        bar_ = node("Bar", fill(104, 14, 20, 68), [image("Panel/gauge")], [known(node("Fill", fill(9, 7, 9, 7), [filled]), fill="")])
        return owner(
            "FarmUI_BuffItem",
            node(
                name,
                None,
                [image("Panel/row"), sized(-1, 108)],
                [
                    known(picture("Icon", at("l", 16, 1, 72, 72), f"ItemIcon/{icon}"), icon=""),
                    known(text("Text", fill(104, 42, 170, 8), what, 23, ink, wraps=True, least=16), desc=""),
                    known(text("Time", at("ur", 20, 10, 140, 50), left, 27, accent, "Right", bold=True, least=18), time=""),
                    bar_,
                ],
                active=active,
            ),
        )

    rows_ = [known(effect("Effect", "boost_harvest", "", "", 0, False), buffItemPrefab="")] + [
        effect("Example", *one)
        for one in (
            ("boost_harvest", "Helpers bring home 50% more coins", "01:30:00", 1),
            ("boost_growth", "Pets gain 20% more in training", "00:24:10", 0.4),
            ("boost_luck", "More eggs shine when you look for them", "3 d", 1),
        )
    ]
    none = known(
        node(
            "None",
            fill(),
            children=[
                picture("Sign", at("c", 0, 36, 110, 110), "UnlockIcon/buffs"),
                text("Text", at("c", 0, -62, 560, 60), tr("ui_no_effects", "現在沒有加成", "Nothing helps you just now"), 26, soft, "Center"),
            ],
            active=False,
        ),
        noneObj="",
    )
    listed = window("List", fill(), rows_, row(10, "UpperLeft", (4, 4, 4, 4), True, expandsWidth=True))
    growing(
        "FarmUI_BonusDetail",
        820,
        [title(tr("ui_effects", "加成效果", "What helps you")), node("Effects", None, [sized(-1, 366)], [listed, none])],
    )


def owner_view():
    """Over the yard itself."""
    half = lambda i: picture(f"Half{i}", {**at("d", 0, 0, 1240, 638), "offset": [1240 * i - 620, 0]}, f"Places/Farm/yard_{i}")
    yard = lambda: node("Example", fill(-200, 0, -200, 0), [image("Places/Farm/sky", sliced=False)], [half(0), half(1)])
    save_screen(
        "FarmMainUI",
        [
            yard(),
            known(title_bar(tr("ui_farm", "幻獸牧場", "Farm"), back="OnRetrun"), btnReturn="Back"),
            known(
                node(
                    "Arrange",
                    at("dr", 24, 24, 124, 124),
                    [does("OnBonus")],
                    [
                        node(
                            "Face",
                            children=[
                                node("Icon", at("u", 0, 10, 66, 66), [part("Image", sprite="UnlockIcon/home")]),
                                text(
                                    "Text",
                                    across("d", 8, 30, 4, 4),
                                    tr("ui_arrange", "佈置", "Arrange"),
                                    22,
                                    accent,
                                    "Center",
                                    bold=True,
                                    least=16,
                                ),
                            ],
                        )
                    ],
                    "IconButton",
                ),
                btnBonus="",
            ),
        ],
    )
    save_screen("FarmDecUI", [yard(), known(title_bar(tr("ui_arrange", "佈置", "Arrange"), back="OnRetrun"), btnReturn="Back")])


def widgets():
    """A place for a creature, with four looks; the chest that fills meanwhile; and what one pet looks for."""
    shown = [
        picture("Icon", fill(8, 10, 8, 8), "BeastIcon/beast_002"),
        node("Add", fill(), children=[picture("Sign", at("c", 0, 0, 44, 44), "Panel/plus", color=accent)], active=False),
        node(
            "Wait",
            fill(),
            [image("Panel/round16", "#1F293799")],
            [
                picture("Sign", at("c", 0, 16, 44, 44), "Icon/time"),
                text("Time", across("d", 10, 34, 4, 4), "", 24, WHITE, "Center", bold=True),
            ],
            active=False,
        ),
        node("Lock", fill(), [image("Panel/round16", "#1F293799")], [picture("Sign", at("c", 0, 0, 52, 52), "Panel/lock")], active=False),
    ]
    fields = part("MobItem", itemIcon="Icon", plusIcon="Add", cdTime="Wait", cdTimeText="Wait/Time", itemLock="Lock")
    save_widget(node("MobItem", at("c", 0, 0, 120, 120), [image("Panel/cell", target=True), fields], shown))

    chest = [
        node(
            "Chest",
            at("u", 0, 0, 128, 110),
            children=[picture("Icon", fill(), "ItemIcon/chest_gold"), dot("Notice", at("ur", 4, 2, 32, 32))],
        ),
        node(
            "Time",
            at("d", 0, 0, 140, 38),
            [image("Panel/switch", "#1F2937CC")],
            [text("Text", fill(8, 0, 8, 0), "", 23, WHITE, "Center", bold=True, least=16)],
        ),
    ]
    fields = part("IdleInComeReward", inComeIcon="Chest", inComeTime="Time/Text", rewardBtn=".")
    save_widget(node("IdleInComeReward", at("c", 0, 0, 148, 148), [image(color=NOTHING, target=True), does("BtnReward"), fields], chest))

    strip = [
        node("Strategy", None, [image("Image/strategy_1", sliced=False, keepsShape=True), sized(48, 48)]),
        node("Things", None, [row(8, "MiddleLeft")], [node("Item", None, [sized(64, 64)], template="ItemIcon", active=False)]),
    ]
    pet = [
        node("Pet", at("l", 10, 1, 92, 92), template="BeastIcon"),
        text("Generation", at("ul", 114, 8, 190, 34), "", 22, ink, bold=True, least=15),
        picture("Tag", at("ur", 12, 8, 34, 34)),
        *[picture(f"Skill{i}", at("dl", 114 + 56 * i, 10, 50, 50)) for i in range(2)],
    ]
    fields = part("GenePetInfo", pet="Pet", GenerationTxt="Generation", tagIcon="Tag", skillIcons=["Skill0", "Skill1"])
    save_widget(node("GenePetInfo", at("c", 0, 0, 360, 114), [image("Panel/row", target=True), fields], pet))

    fields = part("IdleInComeStrip", strategyIcon="Strategy", itemGroup="Things", itemIconPrefab="Things/Item")
    save_new(node("IdleInComeStrip", at("c", 0, 0, 560, 84), [image("Panel/row"), row(14, "MiddleLeft", (16, 16, 0, 0)), fields], strip))


def new_egg():
    """The egg of a pair leaves its nest, in the colour of its element; a card then tells what it got from its parents."""
    colors = ("Blue_Egg", "Red_Egg", "Green_Egg")
    hop = [[0, 0, -150], [0.9, 0, -150], [1.25, 0, 70], [1.6, 0, -60], [1.8, 0, -20], [2, 0, -40]]
    rock = [[0, 0, 0, 0], [0.2, 0, 0, 9], [0.4, 0, 0, -9], [0.6, 0, 0, 9], [0.8, 0, 0, -6], [0.9, 0, 0, 0]]
    moves = [
        ("Egg", "anchoredPosition", hop),
        ("Egg", "angles", rock),
        ("Egg", "scale", [[0, 0.8, 0.8, 1], [0.9, 0.8, 0.72, 1], [1.25, 1.1, 1.2, 1], [1.6, 1.25, 1.12, 1], [2, 1.2, 1.2, 1]]),
        ("Rays", "scale", [[0, 0, 0, 1], [1.2, 0, 0, 1], [1.8, 1, 1, 1]]),
        ("Rays", "angles", [[0, 0, 0, 0], [8, 0, 0, 90]]),
    ]
    states = [{"name": "Waiting"}]
    for color in colors:
        shown = [{"path": f"Egg/{one}", "value": "active", "keys": [[0, int(one == color)]]} for one in colors]
        curves = shown + [{"path": path, "value": value, "keys": keys} for path, value, keys in moves]
        states.append({"name": f"{color}_get", "clip": {"length": 8, "curves": curves}})
    rules = {
        "parameters": {color: "Trigger" for color in colors},
        "states": states,
        "fromAny": [{"to": f"{color}_get", "when": [color]} for color in colors],
    }
    theme.save_json("Animation/NewEgg", None, written(rules) + "\n")
    egg = lambda color, active: node(color, fill(), [image(f"Image/{color}", sliced=False, keepsShape=True)], active=active)
    save_screen(
        "MateGetEggAnimation",
        [
            {"name": "Back", "template": "Places/Mating"},
            node("Dusk", fill(-400, 0, -400, 0), [image(color="#1B245066")]),
            node("Rays", at("c", 0, 20, 1100, 1100), [image("Panel/rays", "#FFF3C4", sliced=False)]),
            node("Nest", at("c", 0, -230, 360, 160), [image("Farm/nest", sliced=False)]),
            node("Egg", {"offset": [0, -40], "sizeDelta": [260, 300]}, (), [egg(color, i == 0) for i, color in enumerate(colors)]),
        ],
        [part("Animator", machine="Animation/NewEgg")],
        animator=".",
        removeTime=3.6,
    )

    values = zip(
        ("hp", "attack", "defence", "magic", "ward", "speed"),
        ("PU000020", "PU000021", "PU000023", "PU000022", "PU000024", "PU000025"),
        (12, 3, 0, 5, 2, 4),
    )
    gains = [
        node(
            icon,
            None,
            [image("Panel/round16", well), row(8, "MiddleLeft", (14, 16, 0, 0))],
            [
                picture_in_row("Icon", f"Icon/{icon}", 32),
                node("Name", None, [label(22, soft), says(id), FREE]),
                known(text("Value", None, f"+{gain}", 27, good, bold=True), valueTxt=[""]),
            ],
        )
        for icon, id, gain in values
    ]
    egg_ = node(
        "Egg",
        at("c", 0, 0, 180, 180),
        template="ComnEgg",
        children=[
            node("Icon", parts=[part("Image", sprite="ItemIcon/egg_fire")]),
            node("Rarity", parts=[part("Image", sprite="Image/comn_icon_b")]),
        ],
    )
    growing(
        "FarmUI_EggLevelUp",
        600,
        [
            title(tr("ui_new_egg", "新的幻獸蛋", "A new egg")),
            node("Picture", None, [sized(-1, 184)], [known(egg_, comnEgg="")]),
            known(text("Generation", None, "Generation 2", 26, accent, "Center", bold=True), GenarationTxt=""),
            node("Gains", None, [part("GridLayout", cellSize=[260, 52], spacing=[16, 10], fixedCount=2, align="MiddleCenter")], gains),
            buttons(
                button("Close", None, "Plain", tr("ui_later", "稍後", "Later"), "OnBack"),
                button("Hatch", None, "Main", tr("ui_to_hatchery", "前往孵化所", "To the hatchery"), "ToHatch"),
            ),
        ],
    )


def all():
    new_egg()
    effects()
    owner_view()
    widgets()
