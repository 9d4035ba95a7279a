"""Of the farm: widgets, and what moves there."""
from parts import *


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
                node("Time", across("d", 10, 34, 4, 4), [label(24, WHITE, "Center", bold=True)]),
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
            [node("Text", fill(8, 0, 8, 0), [label(23, WHITE, "Center", bold=True, least=16)])],
        ),
    ]
    pressed = part("ButtonPlus", clicked=[{"operation": "BtnReward"}])
    fields = part("IdleInComeReward", inComeIcon="Chest", inComeTime="Time/Text", rewardBtn=".")
    save_widget(node("IdleInComeReward", at("c", 0, 0, 148, 148), [image(color=NOTHING, target=True), pressed, fields], chest))

    pet = [
        node("Pet", at("l", 10, 1, 92, 92), template="BeastIcon"),
        node("Generation", at("ul", 114, 8, 190, 34), [label(22, ink, bold=True, least=15)]),
        picture("Tag", at("ur", 12, 8, 34, 34)),
        *[picture(f"Skill{i}", at("dl", 114 + 56 * i, 10, 50, 50)) for i in range(2)],
    ]
    fields = part("GenePetInfo", pet="Pet", GenerationTxt="Generation", tagIcon="Tag", skillIcons=["Skill0", "Skill1"])
    save_widget(node("GenePetInfo", at("c", 0, 0, 360, 114), [image("Panel/row", target=True), fields], pet))


def new_egg():
    """The egg of a pair leaves its nest, in the colour of its element."""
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
    save_machine("Animation/NewEgg", rules)


def all():
    widgets()
    new_egg()
    save_switch("Animation/Harmony", "Check", "On", ("teamui_speedbtn_off", "teamui_speedbtn_on"))
