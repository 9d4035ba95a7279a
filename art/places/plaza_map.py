"""The map of the plaza: its ground from above, and those of its houses that the hub does not have.

Houses stand where they do in the world, which is 128 units wide and 96 deep.
"""
from houses import *
from place import *
from rooms import *

FOUNTAIN = (64, 42)
PLACES = {"Castle": (64, 80.7), "Museum": (37, 78.6), "Library": (91, 79.2), "Tower": (14, 79.4),
          "Adventure": (114, 81.7), "Incubator": (36, 59), "Sync": (101, 59.3), "Gene": (13, 59.8),
          "Bonus": (114, 59.3), "Explore": (21, 39.8), "OtherStage": (12, 16.9), "Farm": (116, 41.8),
          "PvP": (114, 13.1), "Vendor": (46, 45), "CostumVendor": (84, 46), "RewardNPC": (64, 59),
          "Billboard": (50, 29.8), "PvE": (88, 5.7), "Tournament": (64, 8.6), "Boss": (36, 9.6),
          "Boss02": (36, 23.6), "FightIsLand": (100, 4.6), "ScriptNPC": (74, 33)}


def spot(x, z):
    """A place of the world in the picture."""
    return SCREEN[0] / 2 + (x - 64) * 10.6, 288 + (80 - z) * 6.5


def castle():
    h = House()
    for x, f in ((-92, "#6FB9EE"), (92, "#F2708A")):
        h.part(box(x - 32, -150, 64, 152, 4), CREAM, -9, 0).part(f"M{x - 42} -146L{x} -214L{x + 42} -146Z", f, -8, -6)
    h.part("M-66 0V-118H66V0Z", CREAM, -12, 0).part("M-74 -112V-140H-44V-126H-16V-140H16V-126H44V-140H74V-112Z", STONE)
    return h.door(54, 74).emblem(0, -160, star(18), 32).day


def museum():
    h = House()
    h.part(box(-112, -14, 224, 18, 4), STONE, 0, -5).part("M-98 -14V-110H98V-14Z", "#E9DFF2", -12, 0)
    for x in (-78, -40, 40, 78):
        h.part(box(x - 10, -108, 20, 94, 4), "#FFFFFF", -6, 0)
    h.part("M-118 -106L0 -180L118 -106Z", "#A98BE0", -10, -7)
    return h.door(42, 74, x=0).emblem(0, -172, paw(), 32).day


def library():
    h = House()
    h.part("M-92 0V-120H92V0Z", CREAM, -12, 0).part("M-112 -112L-70 -176H70L112 -112Z", "#4FA58A", -10, -7)
    for x in (-56, 56):
        h.window(x, -34)
    book = path("M0 -10Q-12 -18 -24 -12V10Q-12 4 0 12Q12 4 24 10V-12Q12 -18 0 -10Z", "#FFFFFF", 4) + path("M0 -10V12",
                                                                                                      line=4)
    return h.door(46, 70).emblem(0, -152, book, 34, "#BFE3F7").day


def boutique(awning, mark):
    h = House()
    h.part("M-92 0V-62H92V0Z", WOOD, -10, -7)
    for x in (-84, 84):
        h.part(box(x - 6, -130, 12, 72, 3), WOOD, 0, 0)
    for i in range(6):
        h.part(f"M{-102 + i * 34} -132h34v30q-17 18 -34 0Z", [awning, "#FFFFFF"][i % 2], 0, -4)
    return h.part("M-102 -130L-82 -176H82L102 -130Z", awning, -8, -6).emblem(0, -160, mark, 32).day


def board():
    h = House()
    for x in (-58, 58):
        h.part(box(x - 7, -132, 14, 134, 3), WOOD, -4, 0)
    h.part(box(-78, -130, 156, 92, 8), "#E9C48C", -8, -6)
    notes = ((-50, -112, "#FFFFFF"), (-6, -118, "#BFE3F7"), (30, -104, "#FFE08A"), (-34, -74, "#F9C0CB"))
    return h.add("".join(path(box(x, y, 34, 30, 3), c, 3.5) for x, y, c in notes)).day


def home():
    h = House()
    h.part("M-72 0V-96H72V0Z", CREAM, -12, 0).part("M-96 -88L0 -172L96 -88Z", "#F0695A", -10, -7)
    h.window(42, -30)
    return h.door(42, 66, x=-20).emblem(0, -122, heart(13), 26).day


def ferry():
    return (oval(0, 2, 136, 20, "#6DB6E8") + at(0, -10, solid("M-100 -34H100Q88 4 60 8H-60Q-88 4 -100 -34Z", WOOD, LINE)) +
            path("M0 -44V-200", line=9, edge=INK) + at(0, 0, solid("M10 -196Q94 -130 92 -62H10Z", "#FFFFFF", LINE, -8, 0)) +
            at(0, 0, solid("M-10 -180Q-66 -120 -70 -62H-10Z", "#F0695A", LINE, -8, 0)))


def ground():
    w, h = SCREEN
    way = lambda a, b: [spot(*a), spot((a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + 1.5), spot(*b)]
    hub = lambda name: way(FOUNTAIN, PLACES[name])
    trails = [way(PLACES["Tower"], PLACES["Museum"]), way(PLACES["Museum"], PLACES["Castle"]),
              way(PLACES["Castle"], PLACES["Library"]), way(PLACES["Library"], PLACES["Adventure"]),
              way(PLACES["Gene"], PLACES["Incubator"]), way(PLACES["Sync"], PLACES["Bonus"]), hub("Castle"),
              hub("Incubator"), hub("Sync"), hub("Explore"), hub("Farm"), hub("Tournament"),
              way(PLACES["OtherStage"], PLACES["Boss02"]), way(PLACES["Boss02"], PLACES["Billboard"]), hub("Billboard"),
              way(PLACES["Boss"], PLACES["Tournament"]), way(PLACES["Tournament"], PLACES["PvE"]),
              way(PLACES["PvE"], PLACES["PvP"])]
    lines = [round_through(points, closed=False) for points in trails]
    paths = ("".join(path(d, line=40, edge="#D9BE86") for d in lines) +
             "".join(path(d, line=30, edge="#F3DFB2") for d in lines))
    x, y = spot(*FOUNTAIN)
    square = (path(disc(x, y + 6, 190, 92), "#D9BE86") + path(disc(x, y, 186, 88), "#F6E8C8") +
              path(disc(x, y, 150, 70), line=5, edge="#E4CF9F") +
              solid(disc(x, y, 66, 30), "#E3E8F2", 0, 0, -8) + path(disc(x, y - 4, 52, 21), "#7FD2EC") +
              path(f"M{x} {y - 6}V{y - 50}", line=12, edge="#C9CEDA") +
              oval(x, y - 52, 20, 8, "#E3E8F2") + oval(x, y - 55, 13, 5, "#7FD2EC"))
    water = (path(f"M-20 {h - 110}Q{w * .3} {h - 80} {w * .55} {h - 116}T{w + 20} {h - 184}V{h + 20}H-20Z", "#FFFFFF",
                  more='opacity="0.5"') +
             path(f"M-20 {h - 98}Q{w * .3} {h - 68} {w * .55} {h - 104}T{w + 20} {h - 172}V{h + 20}H-20Z", "#7CCBEE"))
    woods = [(x, y) for x in range(30, w, 74) for y in (150, 186)] + [(s, y) for s in (50, 120, 176, w - 50, w - 120, w - 176)
                                                                    for y in range(230, h - 170, 92)]
    rng = random.Random(5)
    trees = "".join(at(x + rng.uniform(-16, 16), y + rng.uniform(-14, 14),
                       rng.choice((tree(.42, "#5FB36B", 3), tree(.42, "#6DBB77", 5), pine(.44), pine(.4))))
                    for x, y in sorted(woods, key=lambda spot_: spot_[1]))
    return (f'<rect width="{w}" height="{h}" fill="#8FD07A"/>' + meadow(w, h, "#8FD07A", 9, tufts=60, patches=22) +
            water + paths + square + trees)


HOUSES = {"castle": castle, "museum": museum, "library": library, "board": board, "home": home, "ferry": ferry,
          "tailor": lambda: boutique("#A98BE0", heart(13, "#A98BE0")),
          "costumes": lambda: boutique("#F58BA0", star(14))}


def build():
    save(f"{CATALOG}/Places/Plaza/me.png", (60, 70), at(30, 62, solid("M0 0L-24 -26H-10V-56H10V-26H24Z", "#3D8BF5", 5, -5, -4)),
         1.5)
    save(f"{CATALOG}/Places/Plaza/ground.png", SCREEN, ground(), 1.2)
    for name, draw in HOUSES.items():
        save(f"{CATALOG}/Places/Plaza/{name}.png", (290, 244), draw(), 1, origin=(-145, -220))


if __name__ == "__main__":
    build()
