"""The rooms of the farm lie one above the other: half of them in a barn, half of them in the cellars below it.

Each is as high as the screen once the camera looks at it, and wide enough for any display. Creatures walk along the
marks Path_0, Path_1 and so on; what stands at Thing_0 and Thing_1 has two looks.
"""
from shore import LENS
from place import *
from rooms import *

FLOOR, DEPTH = 21.95, 19.48       # how high a room is, and how far back all of them lie
ROOM = (1680, 720)
SIZE = FLOOR / ROOM[1] * 100      # of a hundred units of the screen
GROUND = 500                      # where the wall ends


def room(floor, behind, *things):
    """Beams above and below part it from its neighbours."""
    beam = lambda y, h: solid(f"M-10 {y}H{ROOM[0] + 10}v{h}H-10Z", "#8A5F40", dx=0, dy=-7)
    stands = "".join(at(x, y, piece) for x, y, piece in things)
    return at(0, GROUND, behind) + at(0, GROUND, floor) + stands + beam(0, 26) + beam(ROOM[1] - 16, 20)


def hay(size=1.0):
    straws = "".join(path(f"M{x} {y}l26 -6", line=5, edge="#C99339")
                     for x, y in ((-70, -20), (-30, -44), (12, -18), (40, -52), (-58, -66), (6, -74), (54, -26)))
    return at(0, 0, oval(4, 2, 100, 14, "#000000", more='opacity="0.13"') +
              solid("M-92 0V-62Q-90 -92 -60 -92H60Q90 -92 92 -62V0Z", "#EDC25E", dx=-12, dy=-8) + straws +
              path("M-40 -90V0M40 -90V0", line=7, edge="#B5654A"), size)


def barn():
    return room(boards(ROOM[0], 220, "#D9A36C", 5, 3), wall(ROOM[0], GROUND, "#F3DDB3", "#C08552"),
                (330, 400, arch(170, 250)), (840, 400, arch(170, 250)), (1350, 400, arch(170, 250)),
                (90, 510, hay(1.3)), (150, 392, hay(.9)), (1570, 514, hay(1.2)), (560, 506, shelf(170, 3, 4)),
                (1050, 506, barrel(1.1)), (1130, 512, sack(1)), (590, 30, lantern("#FFC45E", 1, 70)),
                (1096, 30, lantern("#FFC45E", 1, 70)), (840, 628, rug(700, 120, "#7FB8E0", "#FFF3D0")))


def cellar():
    stones = "".join(path(box(x, y, w, 44, 16), "#8D86A8", more='opacity="0.55"')
                     for x, y, w in ((60, -420, 120), (300, -330, 90), (520, -440, 130), (760, -300, 100),
                                     (960, -430, 110), (1180, -320, 130), (1420, -410, 100), (1560, -240, 90),
                                     (120, -210, 110), (640, -180, 90), (1080, -190, 100)))
    return room(boards(ROOM[0], 220, "#9B8BA8", 5, 7), wall(ROOM[0], GROUND, "#A79FC0", "#6F668C") + stones,
                (130, 512, crystal(1.7, "#8FD6F5")), (1540, 512, crystal(1.5, "#E7A7EA")), (420, 506, barrel(1.3)),
                (510, 512, barrel(1.1)), (1230, 508, crate(1.3)), (1330, 512, crate(1)), (1240, 414, crate(.8)),
                (770, 506, chest(1.2)), (300, 30, lantern("#7FE0C8", 1, 110)), (940, 30, lantern("#7FE0C8", 1, 60)),
                (1430, 30, lantern("#7FE0C8", 1, 110)), (840, 628, rug(700, 120, "#8E7CC8", "#FFE3A0")))


def basket(color):
    """A creature's bed."""
    return (oval(0, 4, 104, 14, "#000000", more='opacity="0.13"') +
            solid("M-96 -44H96Q92 0 56 0H-56Q-92 0 -96 -44Z", "#C08552", 4, -10, -6) +
            oval(0, -46, 94, 22, color, 4) + oval(-16, -50, 52, 10, pale(color)))


def ball(color):
    return (oval(0, 4, 50, 9, "#000000", more='opacity="0.13"') + solid(disc(0, -46, 46, 46), color, 4, -9, -9) +
            path("M-45 -52Q0 -84 45 -52M-45 -40Q0 -10 45 -40", line=5, edge="#FFFFFF"))


def mark(name, x, y, size=None):
    """A place in a room, in units of the screen."""
    place = {"position": [round((x - ROOM[0] / 2) * SIZE / 100, 3), round((ROOM[1] / 2 - y) * SIZE / 100, 3), 0]}
    if size:
        place["scale"] = [round(size, 4)] * 2 + [1]
    return {"name": name, "transform": place}


def look(name, sprite, x, y, order, *more):
    """A picture, its middle there."""
    return {**mark(name, x, y, SIZE / 1.2),
            "components": [{"type": "SpriteRenderer", "sprite": sprite, "sortingOrder": order}, *more]}


def plaything(name, sprite, x, y):
    """A tap on it renews all things of the room."""
    renew = {"target": ".", "operation": "BtnRefreshSceneObject"}
    return look(name, sprite, x, y, -5, {"type": "BoxCollider", "size": [2, 1.08, .2]},
                {"type": "MouseReceiver", "onMouseUpAsButton": [renew]})


def build():
    things = {"bed_1": basket("#F2A7A0"), "bed_2": basket("#9CC8F2"),
              "ball_1": ball("#F2695C"), "ball_2": ball("#6FB77A")}
    for name, piece in things.items():
        save(f"{CATALOG}/Places/Farm/{name}.png", (240, 130), at(120, 112, piece))
    for name, draw in (("RoomAbove", barn), ("RoomBelow", cellar)):
        sprite = f"Places/Farm/{'barn' if draw is barn else 'cellar'}"
        save(f"{CATALOG}/{sprite}.png", ROOM, draw())
        walk = ((520, 622), (1180, 640), (1020, 590), (520, 622))
        creature = f"BeastModel/CH_m000{'02' if draw is barn else '11'}.prefab"
        pet = {**mark("Pet", 520, 622, SIZE), "children": [{"name": "Creature", "template": creature, "layer": "pet"}]}
        looks = [{"sceneObjType": "type1" if draw is barn else "type2", "pointer": f"Thing_{i}",
                  "sprites": [f"Places/Farm/{thing}_1", f"Places/Farm/{thing}_2"]} for i, thing in enumerate(("bed", "ball"))]
        room = {"type": "FarmRoomV5", "pet": "Pet", "spineMD": "Pet/Creature", "speed": .06, "sceneObj": looks,
                "paths": [f"Path_{i}" for i in range(len(walk))]}
        write(f"{CATALOG}/Places/Farm{name}.json",
              {"name": f"Farm{name}", "transform": {}, "components": [room],
               "children": [look("Room", sprite, ROOM[0] / 2, ROOM[1] / 2, -20),
                            plaything("Thing_0", "Places/Farm/bed_1", 300, 580),
                            plaything("Thing_1", "Places/Farm/ball_1", 1380, 596),
                            *(mark(f"Path_{i}", x, y) for i, (x, y) in enumerate(walk)), pet]})

    # The camera looks at one room and glides to the next; the eleventh of them is the one at the door.
    height = lambda i: round((10 - i) * FLOOR, 2)
    point = lambda name, y, z=DEPTH: {"name": name, "transform": {"position": [0, y, z]}}
    eye = round(DEPTH - LENS * FLOOR / 7.2, 3)
    lens = {"type": "Camera", "fieldOfView": 40, "farthest": 200}
    room = {**lens, "backdrop": "Color", "background": "#8A5F40", "layers": ["Default"]}
    creatures = {**lens, "isOverlay": True, "layers": ["pet"]}
    points = [point(f"Room_{i}", height(i)) for i in range(21)]
    glide = {"type": "FarmCameraMoveV6", "target": "Target", "eye": "Eye", "speed": 14,
             "rooms": [f"Points/Room_{i}" for i in range(21)]}
    rooms = {"type": "FarmRoomCtrlV5", "rooms": ["AboveGroundRoom"] * 11 + ["UnderGroundRoom"] * 10,
             "roomAssets": ["Places/FarmRoomAbove", "Places/FarmRoomBelow"], "farmCamera": "Main Camera/Creatures"}
    write(f"{CATALOG}/Scenes/FarmScene_Mode5.json",
          {"name": "FarmScene_Mode5",
           "children": [{**point("Main Camera", 0, eye), "components": [room],
                         "children": [{"name": "Creatures", "transform": {}, "components": [creatures]}]},
                        point("Eye", 0, eye), {**point("Target", 0), "components": [glide]},
                        {"name": "Points", "transform": {}, "children": points},
                        {"name": "Rooms", "transform": {}, "components": [rooms]}]})


if __name__ == "__main__":
    build()
