"""What lives and moves in the world: ducks, hens, butterflies, a boat; what people say in passing; the farm's tree.

Each piece is a node for the list of what a scene shows.
"""
import math

from buildings import tree
from place import CATALOG, save, write
from solids import Solid, thing

HERE = "[Root]/Objects/"  # where these nodes stand in a scene


# ---- animals; they look away from the viewer, which is how things in the world move ahead

def duck(body="white"):
    s = Solid().ball(0, .32, 0, .42, body, .72, 8, 5).ball(0, .62, .34, .24, body, 1, 7, 4)
    s.box(0, .52, .6, .16, .08, .2, "gold").turned(0, -.42, [(.16, .34, body), (0, .62, body)], 5)
    for x in (-.13, .13):
        s.ball(x, .7, .52, .045, "dark", 1, 4, 3)
    return s


def hen():
    s = Solid().ball(0, .48, 0, .4, "wall2", .9, 8, 5).ball(0, .92, .26, .22, "wall2", 1, 7, 4)
    s.box(0, 1.1, .26, .06, .16, .2, "red").box(0, .86, .5, .1, .08, .14, "gold")
    s.turned(0, -.4, [(.2, .5, "wood"), (0, 1.02, "wood")], 5)
    for x in (-.12, .12):
        s.box(x, 0, 0, .05, .2, .05, "gold").ball(x, .97, .42, .04, "dark", 1, 4, 3)
    return s


def balloon():
    s = Solid()
    profile = [(.3, 1), (.9, 1.9), (1.2, 2.7), (1.1, 3.4), (.7, 3.9), (0, 4.1)]
    s.turned(0, 0, [(r, y, ("red", "gold", "white")[i % 3]) for i, (r, y) in enumerate(profile)], 12)
    return s.box(0, .2, 0, .55, .45, .55, "wood2", "dark")


def butterflies():
    """Three pictures of one, from open wings to closed ones, and the square that shows them."""
    for i, wide in enumerate((1, .66, .28)):
        wing = lambda side: (f'<g transform="translate(64 64) scale({side * wide} 1)" stroke="#1F2937" stroke-width="5">'
                             '<path d="M2 -2Q16 -52 46 -46Q62 -38 50 -12Q38 6 2 4Z" fill="#FF9FB8"/>'
                             '<path d="M2 4Q38 4 44 22Q42 44 24 42Q8 38 2 10Z" fill="#FFD166"/></g>')
        body = '<path d="M64 42V88" stroke="#1F2937" stroke-width="9" stroke-linecap="round"/>'
        save(f"{CATALOG}/World/butterfly_{i}.png", (128, 128), wing(1) + wing(-1) + body, .5, 0)
    with open(f"{CATALOG}/World/Square.obj", "w") as out:
        out.write("v -0.5 -0.5 0\nv 0.5 -0.5 0\nv 0.5 0.5 0\nv -0.5 0.5 0\nvt 0 0\nvt 1 0\nvt 1 1\nvt 0 1\n"
                  "f 1/1 2/2 3/3 4/4\n")
    write(f"{CATALOG}/World/wings.json",
          {"shader": "World/Lit", "values": {"_BaseMap": "World/butterfly_0"}, "renderQueue": 3000})


def templates():
    thing("Duck", duck())
    thing("Duckling", duck("lamp"))
    thing("Hen", hen(), shadow=.9)
    thing("SmallBalloon", balloon())
    butterflies()
    bubble()
    write(f"{CATALOG}/World/Butterfly.json",
          {"name": "Butterfly", "transform": {},
           "components": [{"type": "MeshRenderer", "mesh": "World/Square", "looks": ["World/wings"]},
                          {"type": "TextureAnimator", "fps": 12,
                           "frames": [f"World/butterfly_{i}" for i in (0, 1, 2, 1)]},
                          {"type": "LookAtCamera"}]})
    thing("BonusTree", coins(tree("leaf2")), (0, 0, 1.4, 1.4, 2), shadow=4.4)


def coins(s):
    for x, y, z in ((-1.2, 2.3, -1), (.3, 2.5, -1.6), (1.3, 2.2, -1.2), (-.4, 3.6, -1.6), (1, 3.5, -1.3)):
        s.ball(x, y, z, .24, "gold", 1, 7, 4)
    return s


# ---- where they go

def points(places):
    return [{"name": f"Point_{i}", "transform": {"position": [round(v, 2) for v in at]}}
            for i, at in enumerate(places)]


def around(x, y, z, r, corners=10):
    """Points of a circle; the last one is the first again."""
    return [(x + r * math.cos(math.tau * i / corners), y, z + r * math.sin(math.tau * i / corners))
            for i in range(corners + 1)]


def led(name, way, who):
    """Those who go along points that stand beside them. `who` gets their paths."""
    return {"name": name, "transform": {},
            "children": [{"name": "Way", "transform": {}, "children": points(way)},
                         *who([f"{HERE}{name}/Way/Point_{i}" for i in range(len(way))])]}


def ducks(x, z):
    """A mother, and two young ones that swim where she has been."""
    way = around(x, .6, z, 2.55)

    def family(path):
        first = {"position": list(way[0])}
        yield {"name": "Mother", "template": "World/Duck", "transform": first,
               "components": [{"type": "MoveObj", "pathNode": path, "speed": .7},
                              {"type": "PathTarget", "maxCount": 12}]}
        for name, before in (("First", "Mother"), ("Second", "First")):
            yield {"name": name, "template": "World/Duckling", "transform": {**first, "scale": [.55] * 3},
                   "components": [{"type": "PathTarget", "prePathTarget": f"{HERE}Ducks/{before}", "usePrePos": True,
                                   "prePosIndex": 0, "maxCount": 9, "rotSpeed": 4}]}

    return led("Ducks", way, family)


def butterfly(name, x, z):
    way = [(x - 1.4, 1.2, z - 1), (x, 2.1, z - .4), (x + 1.5, 1.3, z - 1.1), (x + .9, 1.9, z + 1), (x - 1, 1.5, z + .8),
           (x - 1.4, 1.2, z - 1)]
    return led(name, way, lambda path: [
        {"name": "Flier", "template": "World/Butterfly", "transform": {"position": list(way[0]), "scale": [.6] * 3},
         "components": [{"type": "MoveObj", "pathNode": path, "speed": 1.1, "useRot": False}]}])


def hens(x, z):
    way = [(x, 0, z), (x + 3, 0, z + 1.5), (x + 1, 0, z + 4), (x - 3, 0, z + 2.5)]
    return led("Hens", way, lambda path: [
        {"name": f"Hen_{i}", "template": "World/Hen", "transform": {"position": list(way[i])},
         "components": [{"type": "MoveToward", "body": f"{HERE}Hens/Hen_{i}", "path": path[i:] + path[:i], "speed": speed}]}
        for i, speed in ((0, .012), (2, .015))])


def small_balloon(x, z):
    """It rises and sinks; its shadow stays where it is."""
    return {"name": "SmallBalloon", "template": "World/SmallBalloon", "transform": {"position": [x, 4.4, z]},
            "components": [{"type": "MoveObj", "moveType": "moveY", "range": [0, 1], "speed": .16,
                            "animationCurve": [{"at": 0, "value": 0, "isSmooth": True}, {"at": 1, "value": 1.5}]}],
            "children": [{"name": "Shadow", "transform": {"position": [0, -4.33, 0], "angles": [90, 0, 0], "scale": [2, 1.6, 1]},
                          "components": [{"type": "SpriteRenderer", "sprite": "World/shadow", "sortingOrder": -50},
                                         {"type": "LookLock"}]}]}


def playful(name, kind, x, z):
    """A creature that does this and that by itself."""
    moods = [{"aniState": "AniStateTrigger", "aniName": mood, "nextTime": seconds}
             for mood, seconds in (("I_Happy", 5), ("I_Happy", 8), ("Idle", 6))]
    return {"name": name, "transform": {"position": [x, 0, z]}, "components": [{"type": "LookAtCamera"}],
            "children": [{"name": "Shadow",
                          "transform": {"position": [0, .1, 0], "angles": [70, 0, 0], "scale": [1.4, .8, 1]},
                          "components": [{"type": "SpriteRenderer", "sprite": "World/shadow", "sortingOrder": -50}]},
                         {"name": "Creature", "template": f"BeastModel/CH_m{kind:05}.prefab",
                          "transform": {"scale": [.8] * 3},
                          "components": [{"type": "SwitchAni", "aniType": moods, "isOnePlay": False}]}]}


def boat(*places):
    """Sails from one place to the next, and never stops."""
    way = [(x, -.45, z) for x, z in (*places, places[0])]
    return led("Boat", way, lambda path: [
        {"name": "Sail", "template": "World/Sail", "transform": {"position": list(way[0])},
         "components": [{"type": "PathMove", "paths": path, "moveSpeed": .035, "rotSpeed": .2}]}])


# ---- the farm's tree

def bonus_tree(x, z):
    return {"name": "BonusTree", "template": "World/BonusTree", "layer": "gather",
            "transform": {"position": [x, 0, z]},
            "components": [{"type": "SphereCollider", "center": [0, 2.8, 0], "radius": 2.2},
                           {"type": "TouchBonus", "bonusIcon": f"{HERE}BonusTree/Coin", "layerMask": ["gather"],
                            "touchMaxDistance": 14}],
            "children": [{"name": "Coin", "transform": {"position": [0, 3.1, -2.4]},
                          "components": [{"type": "SpriteRenderer", "sprite": "ItemIcon/it00002"}, {"type": "RotToCamera"},
                                         {"type": "TweenAnimation",
                                          "tScale": {"isOn": True, "playMode": "PingPong", "easeMode": "OutSine",
                                                     "duration": .5, "begin": [1, 1, 1], "end": [1.5, 1.5, 1]}}]}]}


# ---- what people say in passing

# Who chatters where, and how high over the ground his words begin
CHATTER = (("vivi", 72, 37, 3.7), ("bao", 45, 48, 3.9), ("needle", 87, 48, 3.2), ("bubbles", 66, 60, 3.6),
           ("chirp", 52, 31, 2.7), ("pip", 67, 32, 3.2))


def bubble():
    """Its tail is in the left part, which does not stretch."""
    line = "M22 5H138Q155 5 155 22V54Q155 71 138 71H58L36 94L38 71H22Q5 71 5 54V22Q5 5 22 5Z"
    save(f"{CATALOG}/World/bubble.png", (160, 100),
         f'<path d="{line}" fill="#FFFFFF" stroke="#1F2937" stroke-width="6" stroke-linejoin="round"/>', 1, 16)
    write(f"{CATALOG}/World/bubble.png.json", {"border": [62, 50, 24, 24]})


def chatter(people=CHATTER):
    """Over the heads of those who stand there: lines that write themselves, one at a time, in front of the world."""
    style = {"size": 22, "align": "Center", "anchor": "Middle", "isBold": True, "wraps": False}

    def talk(who, i):
        here = f"{HERE}Chatter/{who}/Talk_{i}"
        return {"name": f"Talk_{i}", "active": False,
                "rect": {"anchorMin": [.5, .5], "anchorMax": [.5, .5], "pivot": [.2, 0], "sizeDelta": [120, 76]},
                "components": [{"type": "Image", "sprite": "World/bubble", "imageType": "Sliced", "isTarget": False},
                               {"type": "LineLayout", "align": "MiddleCenter", "controlsWidth": True,
                                "padding": [22, 22, 14, 40]},
                               {"type": "SizeFitter", "fitsWidth": True, "fitsHeight": False},
                               {"type": "TalkUI", "target": f"{HERE}Heads/{who}", "text": f"{here}/Text",
                                "letterTime": .05, "removeTime": 0, "offset": [0, 0]}],
                "children": [{"name": "Text",
                              "components": [{"type": "Label", "style": style, "color": "#1F2937", "isTarget": False},
                                             {"type": "StringKey", "qq_ID": f"chatter_{who}_{i}"}]}]}

    heads = [{"name": who, "transform": {"position": [x, y, z]}} for who, x, z, y in people]
    talkers = [{"name": who, "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
               "components": [{"type": "TalkTime", "npcType": "npc02", "minMaxDelayTime": [5, 8],
                               "talks": [f"{HERE}Chatter/{who}/Talk_{i}" for i in (1, 2, 3)]}],
               "children": [talk(who, i) for i in (1, 2, 3)]} for who, *_ in people]
    return [{"name": "Heads", "transform": {}, "children": heads},
            {"name": "Chatter", "rect": {}, "components": [{"type": "Canvas", "order": -45}], "children": talkers}]


def village():
    """All of it in the village's square, whose fountain stands at 64, 42."""
    return [ducks(64, 42), butterfly("Butterfly_1", 57, 31), butterfly("Butterfly_2", 71, 31), hens(47, 62),
            small_balloon(78, 66), playful("Playful", 10, 57, 50),
            bonus_tree(121.5, 60), *chatter()]


def arrival():
    """At the first visit the camera comes down from over the castle's roofs."""
    places = {"Eye_0": (96, 26, 74), "Eye_1": (84, 15, 22), "Eye_2": (64, 9, 14),
              "Look_0": (64, 3, 52), "Look_1": (64, 2, 44), "Look_2": (64, 2, 34)}
    path = lambda kind: [f"{HERE}Arrival/{kind}_{i}" for i in range(3)]
    return {"name": "Arrival", "transform": {},
            "components": [{"type": "StartCamera", "switchedOn": False, "eye": path("Eye"), "look": path("Look"),
                            "speed": .38},
                           {"type": "ArrivalFlight", "flight": f"{HERE}Arrival", "lastEye": f"{HERE}Arrival/Eye_2",
                            "lastLook": f"{HERE}Arrival/Look_2"}],
            "children": [{"name": name, "transform": {"position": list(at)}} for name, at in places.items()]}
