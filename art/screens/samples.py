"""Screens in moments that are hard to reach, to look at: ./play --screen SampleFight"""
from parts import *
from fight import EXAMPLE

# Where the feet of a fighter stand, from the middle of the screen: front rows 1 to 6, rear rows 7 to 12.
FEET = ((-150, -10), (-205, -128), (-262, -260), (150, -10), (205, -128), (262, -260), (-356, -10), (-424, -128), (-494, -260), (356, -10),
        (424, -128), (494, -260))


def group(name, children=()):
    return node(name, fill(), (), children)


def seen(name, template, changes=()):
    """Another file in this place, with changes."""
    return {**group(name, changes), "template": template}


def sample(top):
    save_widget(top, "UI/" + top["name"])


def fights():
    """The fight's screen over a field."""
    stand = []
    for i, (x, y) in sorted(enumerate(FEET), key=lambda one: -one[1][1]):
        if i not in (8, 9):
            place = {**at("c", 0, 0, 10, 10), "pivot": [0.5, 0], "offset": [x, y], "scale": [0.62 if x < 0 else -0.62, 0.62, 1]}
            look = part("SkeletonGraphic", skeleton=f"SkeletonData/CH_m{EXAMPLE[i]:05}", animation="MM_ft_idle_001", isTarget=False)
            stand.append(node(f"F{i + 1}", place, [look]))
    field = group("Field", [node("Back", at("c", 0, 0, 1680, 960), [image("FightBG/forest", sliced=False)]), *stand])

    def fight(name, *changes):
        sample(group("SampleFight" + name, [field, seen("Fight", "UI/FightUI", changes)]))

    missing = [node("Fighter10", active=False), node("Fighter09", active=False)]
    choice = node("Fighters", None, (), [
        *missing,
        node("Fighter02", None, (), [node("Source", None, (), [node("Arrow", active=True)])]),
        node("Fighter04", None, (), [node("Target0", active=True)]),
        node("Fighter05", None, (), [node("Target2", active=True)]),
        node("Fighter06", None, (), [node("Target1", active=True)])
    ])
    quiet = [node(name, active=False) for name in ("Fighters", "Skills", "Commands", "Commander", "Fight", "Countdown")]
    fight("", choice)
    fight("Boss", node("Fighters", None, (), missing), node("Skills", active=False), node("Commands", active=False),
          node("Boss", active=True), node("Ultimate", active=True))
    fight("Won", *quiet, node("FightResultInfo", active=True))
    fight(
        "Lost", *quiet,
        node("FightResultInfo", None, (),
             [node("Win", active=False), node("Card", active=False),
              node("Lose", active=True)], active=True))
    fight("Buffs", *quiet, node("FighterBufferInfo", active=True))
    fight("Versus", node("FightVersusInfo", active=True))


def wizard():
    """Later pages of the character creation."""
    for page in ("SetName", "Hair"):
        pages = node("Pages", None, (), [node("Pal_NewRace", active=False), node("Pal_" + page, active=True)])
        sample(seen("SampleNewChar" + page, "UI/NewCharUI", [pages, node("Buttons", active=True)]))


def guide():
    sample(group("SampleGuide", [seen("Land", "Places/Hub/Landscape"), seen("Hub", "UI/MainUI2D"), seen("Guide", "UI/TutorialMaskUI")]))


def celebrations():
    sample({**seen("SampleMasterLevelUp", "UI/MasterLevelUp"), "components": [part("MasterLevelUp", isTest=True)]})


def all():
    fights()
    celebrations()
    wizard()
    guide()
