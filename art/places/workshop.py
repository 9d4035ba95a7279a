"""The workshop: one scene with everything that scenes can be built from and no place of the game uses yet.

Each station is an object of its own, with the name of what it shows. The player walks there alone, without the server.
"""
import math

from life import around, chatter, led
from place import CATALOG, write
from plaza import AIR, walkable
from solids import Solid, thing

HERE = "[Root]/Objects/"
NOBODY = {"active": False}
PALETTE = {"textures": ["World/palette"]}
BALLS = ("red", "gold", "green", "violet")


def ground():
    """A meadow with a hill, on which the walker's mark lies aslant."""
    s = Solid()
    for x in range(-32, 32, 16):
        for z in range(-12, 36, 16):
            s.face([(x, 0, z), (x, 0, z + 16), (x + 16, 0, z + 16), (x + 16, 0, z)], "grass")
    hill, corners = [(7, 0), (5.5, .35), (3.5, 1.2), (1.8, 1.55), (0, 1.6)], []
    s.turned(22, 20, [(r, y, ("grass2", "leaf2")[i % 2]) for i, (r, y) in enumerate(hill)], 16)
    at = lambda r, y, k: [round(22 + r * math.cos(math.tau * k / 16), 2), y, round(20 + r * math.sin(math.tau * k / 16), 2)]
    for (r, y), (far, up) in zip(hill, hill[1:]):
        for k in range(16):
            a, b, c, d = at(r, y, k), at(far, up, k), at(far, up, k + 1), at(r, y, k + 1)
            corners += [a, b, c, a, c, d] if far else [a, b, d]
    s.write("workshop")
    flat = [[-32, 0, -12], [-32, 0, 36], [32, 0, 36], [-32, 0, -12], [32, 0, 36], [32, 0, -12]]
    return walkable("workshop", flat + corners)


def mesh(kind):
    return {"type": "MeshRenderer", "mesh": f"World/{kind}", **PALETTE}


def station(name, x, z, *components, children=(), y=0, **more):
    return {"name": name, "transform": {"position": [x, y, z]}, **more, "components": list(components),
            **({"children": list(children)} if children else {})}


def pad(name, x, z, script, *children, **values):
    """A field that does something when the player steps on it."""
    return station(name, x, z, mesh("Pad"), {"type": "BoxCollider", "isTrigger": True, "center": [0, 1, 0], "size": [2.6, 2, 2.6]},
                   {"type": script, "hitLayer": ["player"], **values}, children=children)


def calls(target, operation, **constant):
    return [{"target": f"{HERE}{target}", "operation": operation, **constant}]


def ball(i, **more):
    return station(f"Ball_{i + 1}", 0, 0, mesh(f"Ball{i + 1}"), {"type": "SphereCollider", "radius": .5 + .15 * i},
                   {"type": "Rigidbody"}, {"type": "ColliderSphdereEvent", "sphereType": f"type{i + 1}"},
                   tag="MiniGameSphere", **NOBODY, **more)


def contacts():
    banner = {"name": "Banner", "template": "World/BannerGold", "transform": {"position": [0, 0, 2.4]}}
    pieces = {"name": "Pieces", "transform": {}, **NOBODY,
              "children": [{"name": f"Piece_{i}", "transform": {"position": [x, 0, z]}, "components": [mesh("Rock")]}
                           for i, (x, z) in enumerate(((-.8, .2), (.7, -.4), (.2, .9)))]}
    return [
        pad("EventColliderOn", -26, 2, "EventColliderOn", banner, eventObj=f"{HERE}EventColliderOn/Banner"),
        pad("BreakableBox", -21, 2, "BreakableBox", {"name": "Whole", "template": "World/Cargo", "transform": {}}, pieces,
            colliderHide=f"{HERE}BreakableBox/Whole", boxGroup=f"{HERE}BreakableBox/Pieces"),
        pad("TriggerEvent", -16, 2, "TriggerEvent", events=calls("ClickCameraShift", "CameraShift", constant=True)),
        pad("TriggerEventBack", -13, 2, "TriggerEvent", events=calls("ClickCameraShift", "CameraLockPlayer")),
        pad("GameOverCollider", -9, 2, "GameOverCollider"),
        pad("StageEndCollider", -6, 2, "StageEndCollider"),
        pad("SwitchScene", 8, 2, "SwitchScene", sceneEventID=0),
        pad("Home", 12, 2, "EventColliderOn",
            station("AnyKeyToScene", 0, 0, {"type": "AnyKeyToScene", "sceneName": "MainScene"}),
            eventObj=f"{HERE}Home/AnyKeyToScene")]


def hits():
    """A hammer swings against a tree, whose fruit bursts on the ground."""
    apple = station("Apple", 0, 0, mesh("Ball1"), {"type": "SphereCollider"}, {"type": "Rigidbody"},
                    {"type": "ColliderRigibody", "hitLayer": ["terrain"], "terrainLayer": ["terrain"]},
                    {"type": "EventColliderVFX", "hitLayer": ["terrain"], "bombVFX": f"{HERE}HitEvent/Splash",
                     "OnEnableEvent": calls("HitEvent/Apple", "DelayTimeVFX", constant=1.5)}, **NOBODY)
    splash = station("Splash", 0, 0, {"type": "ParticleSystem", "sprite": "MountVFX/parts.png[leaf]", "rate": 30, "lifetime": .8,
                                      "speed": 3, "spread": 80, "startSize": .4, "endSize": .1},
                     {"type": "RemoveEvent", "time": 1}, **NOBODY)
    tree = station("HitEvent", -24, 12, mesh("Tree"), {"type": "BoxCollider", "center": [0, 1.5, 0], "size": [1, 3, 1]},
                   {"type": "SceneHitEvent", "hitType": "tree", "dropPrefabs": f"{HERE}HitEvent/Apple",
                    "dropPos": f"{HERE}HitEvent/Branch"},
                   children=[{"name": "Branch", "transform": {"position": [1.6, 4, -1]}}, apple, splash])
    hammer = station("WeaponEvent", -28, 12, mesh("Ball4"), {"type": "SphereCollider", "isTrigger": True, "radius": 1},
                     {"type": "WeaponEvent", "hitLayer": ["Default"]},
                     {"type": "MoveObj", "moveType": "moveX", "range": [0, 1], "speed": .3,
                      "animationCurve": [{"at": 0, "value": 0}, {"at": 1, "value": 3.4}]}, y=1.5)
    return [tree, hammer]


def rooms():
    """Falling balls, a mine, and fields to build on, with their buttons."""
    game = station("MiniGame01Ctrl", -12, 14, {"type": "MiniGame01Ctrl", "leftPos": f"{HERE}MiniGame01Ctrl/Left",
                                               "rightPos": f"{HERE}MiniGame01Ctrl/Right",
                                               "dropObjPrefabs": [f"{HERE}MiniGame01Ctrl/Ball_{i}" for i in (1, 2, 3, 4)]},
                   children=[{"name": "Left", "transform": {"position": [-.7, 7, 0]}},
                             {"name": "Right", "transform": {"position": [.7, 7, 0]}}, *(ball(i) for i in range(4))])
    mine = station("MiningRoom", -2, 24, {"type": "MiningRoom", "pet": f"{HERE}MiningRoom/Pet", "spineMD": f"{HERE}MiningRoom/Pet",
                                          "startPos": f"{HERE}MiningRoom/Start", "endPos": f"{HERE}MiningRoom/End"},
                   children=[{"name": "Mine", "template": "World/Mine", "transform": {"position": [0, 0, 6]}},
                             {"name": "Start", "transform": {"position": [-5, 0, 0]}},
                             {"name": "End", "transform": {"position": [5, 0, 0]}},
                             {"name": "Pet", "template": "BeastModel/CH_m00010.prefab"}])
    cells = [station(f"Cell_{i}", 1.6 * (i % 10), 1.6 * (i // 10), mesh("Cell"),
                     {"type": "BoxCollider", "isTrigger": True, "center": [0, 1, 0], "size": [1.4, 2, 1.4]},
                     {"type": "TriggerTween", "hitLayer": ["player"], "index": i}) for i in range(100)]
    kinds = [{"name": kind, "template": f"World/{kind}", **NOBODY} for kind in ("Bush", "Lamp", "Bench")]
    room = station("PlayerRoom", 0, 5, {"type": "PlayerRoom", "roomSize": "size10x10", "tempPrefabs": f"{HERE}PlayerRoom/Bush",
                                        "buildingPrefabs": [f"{HERE}PlayerRoom/{kind}" for kind in ("Bush", "Lamp", "Bench")]},
                   children=cells + kinds)
    buttons = [("Bush", "BtnBuilding", {"constant": 0}), ("Lamp", "BtnBuilding", {"constant": 1}),
               ("Bench", "BtnBuilding", {"constant": 2}), ("Turn", "BtnRotBuilding", {}), ("Clear", "BtnClearBuilding", {}),
               ("Clear all", "BtnClearAllBuilding", {}), ("Drop", "BtnAddTempObj", {})]
    control = {"name": "SceneCtrl", "rect": {}, "components": [{"type": "Canvas"}, {"type": "SceneCtrl", "playerRoom": f"{HERE}PlayerRoom"}],
               "children": [{"name": name, "template": "UI/Widgets/PlainButton",
                             "rect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1], "offset": [120, -210 - 50 * i],
                                      "sizeDelta": [130, 48]},
                             "components": [{"type": "ButtonPlus", "clicked": calls("SceneCtrl", operation, **constant)}],
                             "children": [{"name": "Face", "children": [{"name": "Text", "components": [{"type": "Label", "text": name}]}]}]}
                            for i, (name, operation, constant) in enumerate(buttons)]}
    return [game, mine, room, control]


def creatures():
    """Trials of monsters that patrol, wait and follow, and of residents."""
    way = [(6, 0, 26), (14, 0, 26), (14, 0, 32), (6, 0, 32)]
    slimes = station("SlimeCtrl", 0, 0, {"type": "SlimeCtrl", "paths": [f"{HERE}SlimeCtrl/Point_{i}" for i in range(4)]},
                     {"type": "MonsterCtrl"},
                     children=[{"name": f"Point_{i}", "transform": {"position": list(at)}} for i, at in enumerate(way)])
    slime = station("Slime", 6, 26, mesh("Ball3"), {"type": "Slime", "paths": [f"{HERE}SlimeCtrl/Point_{i}" for i in range(4)]})
    monsters = [station(f"Monster0{i}", -28 + 3 * i, 22, mesh("Ball4"),
                        {"type": "SphereCollider", "isTrigger": True, "radius": 1},
                        {"type": f"Monster0{i}", "battleScene": 4, "layerMask": ["player"]}) for i in (1, 2, 3, 4)]
    mobs = [station(name, -26 + 4 * i, 28, {"type": name},
                    children=[{"name": "Model", "template": f"BeastModel/CH_m0000{i + 1}.prefab"}])
            for i, name in enumerate(("Mob1104", "Mob1109", "Mob1201"))]
    people = [station(f"Game01Npc0{i}", -12 + 3 * i, 32, mesh("Dummy"), {"type": f"Game01Npc0{i}", "npcID": f"NC0000{i}"})
              for i in (1, 2, 3, 4)]
    body = {"type": "BoxCollider", "isTrigger": True, "center": [0, 1, 0], "size": [1.4, 2, 1.4]}
    people += [station("Npc", -4, 8, mesh("Dummy"), body, {"type": "Npc", "npcID": "NC00010"}, layer="npc"),
               station("NpcEventType", -8, 8, mesh("Dummy"), body, {"type": "NpcBase", "npcID": "NC00006"},
                       {"type": "NpcEventType", "objType": "Museum"}, layer="npc")]
    heroes = [station(name, x, -8, {"type": "FollowTarget"},
                      {"type": name, "followTarget": f"{HERE}{name}", "cameraTarget": f"{HERE}{name}",
                       "followPetPrefab": f"{HERE}{name}/Pet"},
                      children=[{"name": "Model", "template": "World/Dummy"},
                                {"name": "Pet", "transform": {}, "components": [{"type": "FollowPet"}], **NOBODY}])
              for name, x in (("Rebecca01", -14), ("Rebecca02", -18))]
    after = {"target": f"{HERE}Slime"}
    followers = [station("MoveMeshAgent", 14, -6, mesh("Duck"), {"type": "NavAgent"}, {"type": "MoveMeshAgent", **after}),
                 station("FollowTargetDistance", 2, 20, mesh("Ball1"),
                         {"type": "FollowTargetDistance", "distance": 2, "charge": 4, **after}),
                 station("FollowTargetMoveTowards", 0, 22, mesh("Ball2"),
                         {"type": "FollowTargetMoveTowards", "speed": 2, "maxDistance": 3, **after}),
                 station("DampTarget", -2, 20, mesh("Hen"), {"type": "DampTarget", "dampTime": 1, **after})]
    return [slimes, slime, *monsters, *mobs, *people, *heroes, *followers]


def cameras():
    """Two views of a runner who is glad at his finish, one of the whole scene from above, and a shape for clicks."""
    eyes = {"Far": (0, 14, -10), "Near": (-16, 3, -4), "Target": (-16, 1, 4)}
    shift = station("ClickCameraShift", 0, 0, {"type": "ClickCameraShift", "originTarget": f"{HERE}ClickCameraShift/Target",
                                               "originEye": f"{HERE}ClickCameraShift/Far",
                                               "shiftTarget": f"{HERE}ClickCameraShift/Target",
                                               "shiftEye": f"{HERE}ClickCameraShift/Near"},
                    children=[{"name": name, "transform": {"position": list(at)}} for name, at in eyes.items()])
    above = station("CameraAdapter", 0, 14, {"type": "Camera", "isOrthographic": True, "depth": 1, "viewport": {"x": .74, "y": .02, "width": .24, "height": .28},
                                             "backdrop": "Color", "background": "#8FD07A"},
                    {"type": "CameraAdapter", "projectionType": "Orthographic",
                     "sizeUnitSettings": [{"widthRange": [0, 100000], "sizeUnit": 90}]}, y=40)
    above["transform"]["angles"] = [90, 0, 0]
    receiver = station("HitReceiver2D", 0, 0, {"type": "BoxShape", "size": [4, 4]},
                       {"type": "HitReceiver2D", "rayCam": "Main Camera", "onClick": calls("HitEvent", "TriggerEvent")})
    runner = led("PathMove", around(22, 0, 4, 4, 8), lambda path: [
        {"name": "Runner", "transform": {"position": [26, 0, 4]},
         "components": [{"type": "PathMove", "paths": path, "moveSpeed": .05, "rotSpeed": 4, "isLoop": False,
                         "playAni": f"{HERE}PathMove/Runner"}, {"type": "PlayAni"}],
         "children": [{"name": "Model", "template": "World/Hen", "components": [{"type": "Animator", "machine": "Animation/Runner"}]}]}])
    return [shift, above, receiver, runner, race()]


def race():
    """Whoever steps here sees the start of a race, which another camera follows."""
    here = f"{HERE}StartCamera/Race"
    places = {"Eye_0": (-8, 12, -10), "Eye_1": (8, 5, -8), "Look_0": (0, 0, 4), "Look_1": (4, 0, -6), "Goal": (4, 0, -9),
              "Right": (10, 4, -16), "Follow": (-4, 4, -16), "Top": (4, 16, -12), "End": (4, 2, -14)}
    way = [(0, 0, -9), (8, 0, -9), (8, 0, -6), (0, 0, -6), (0, 0, -9)]
    racer = {"name": "Racer", "transform": {"position": list(way[0])},
             "components": [{"type": "PathMove", "paths": [f"{here}/Point_{i}" for i in range(5)], "moveSpeed": .06,
                             "rotSpeed": 6, "isLoop": False, "playAni": f"{here}/Racer", "cameraCtrl": here},
                            {"type": "PlayAni"}],
             "children": [{"name": "Model", "template": "World/Hen",
                           "components": [{"type": "Animator", "machine": "Animation/Runner"}]}]}
    film = {"name": "Race", "transform": {}, **NOBODY,
            "components": [{"type": "StartCamera", "eye": [f"{here}/Eye_0", f"{here}/Eye_1"],
                            "look": [f"{here}/Look_0", f"{here}/Look_1"], "speed": .5, "cameraCtrl": here,
                            "pathMove": [f"{here}/Racer"], "playAni": [f"{here}/Racer"]},
                           {"type": "CameraCtrl", "target": f"{here}/Racer", "eye": f"{here}/Follow",
                            **{f"{eye.lower()}Eye": f"{here}/{eye}" for eye in ("Right", "Follow", "Top", "End")},
                            "centerEye": f"{here}/Eye_1"}],
            "children": [{"name": name, "transform": {"position": list(at)}} for name, at in places.items()] +
                        [*({"name": f"Point_{i}", "transform": {"position": list(at)}} for i, at in enumerate(way)), racer]}
    film["transform"]["position"] = [-4, 0, 6]
    return pad("StartCamera", 4, -6, "EventColliderOn", film, eventObj=here)


def runner():
    """How somebody simple moves: he hops as he runs, and higher when he is glad."""
    hop = lambda height, length: {"length": length, "loops": True, "curves": [
        {"path": ".", "value": "position", "keys": [[0, 0, 0, 0], [length / 2, 0, height, 0], [length, 0, 0, 0]]}]}
    write(f"{CATALOG}/Animation/Runner.json",
          {"parameters": {"Speed": "Float", "Idle": "Int", "Happy": "Bool", "Death": "Bool", "Atk01": "Trigger", "Atk02": "Trigger",
                          "Skill01": "Trigger", "Hit": "Trigger"},
           "states": [{"name": "Run", "clip": hop(.2, .35), "transitions": [{"to": "Happy", "when": ["Happy"]}]},
                      {"name": "Happy", "clip": hop(.8, .6)}]})


def probe():
    """It flies beyond the edge of the ground, and gets dark there."""
    return led("EventColliderColor", [(26, .4, 30), (40, .4, 30), (26, .4, 30)], lambda path: [
        {"name": "Probe", "transform": {"position": [26, .4, 30]},
         "components": [mesh("Ball2"), {"type": "EventColliderColor", "checkWalkable": True, "layerMask": ["terrain"]},
                        {"type": "MoveObj", "moveType": "moveX", "range": [0, 1], "speed": .2,
                         "animationCurve": [{"at": 0, "value": 0}, {"at": 1, "value": 12}]}]}])


def ticker():
    """Lines that glide over the screen, one after the other; what somebody says is among them."""
    line = {"name": "Line", "rect": {"anchorMin": [.5, 0], "anchorMax": [.5, 0], "sizeDelta": [300, 50]}, **NOBODY,
            "components": [{"type": "Label", "style": {"size": 24, "align": "Center", "anchor": "Middle"}, "isTarget": False}]}
    end = lambda name, y: {"name": name, "rect": {"anchorMin": [.5, 0], "anchorMax": [.5, 0], "offset": [0, y], "sizeDelta": [0, 0]}}
    return {"name": "TalkCtrl", "rect": {}, "components": [
        {"type": "Canvas"}, {"type": "TalkCtrl", "talkPrefabs": [f"{HERE}TalkCtrl/Line"] * 2, "startPos": f"{HERE}TalkCtrl/Start",
                             "endPos": f"{HERE}TalkCtrl/End", "speed": .4, "autoTalkTime": 4}],
            "children": [line, end("Start", 30), end("End", 130)]}


def build():
    thing("Pad", Solid().turned(0, 0, [(1.5, 0, "stone2"), (1.4, .08, "gold"), (0, .08, "gold")], 16))
    thing("Cell", Solid().box(0, 0, 0, 1.5, .06, 1.5, "stone2", "stone"))
    for i, color in enumerate(BALLS):
        thing(f"Ball{i + 1}", Solid().ball(0, 0, 0, .5 + .15 * i, color))
    runner()
    ambient, fog, light, strength, angles = AIR["day"]
    parts = [{"name": "People", "template": "World/People", "components": [{"type": "CollectionMain", "isSingle": True}]},
             {"name": "Controls", "template": "World/Controls"}, ground(), *contacts(), *hits(), *rooms(), *creatures(),
             *cameras(), probe(), *chatter((("vivi", -4, 8, 2.6),)), ticker()]
    write(f"{CATALOG}/Scenes/Workshop.json",
          {"name": "Workshop",
           "children": [{"name": "Main Camera", "transform": {"position": [0, 9.5, -16], "angles": [18, 0, 0]},
                         "components": [{"type": "Camera", "fieldOfView": 42, "farthest": 300, "backdrop": "Sky"},
                                        {"type": "CameraCollider", "layerMask": ["terrain"], "off": [0, 5, 0], "speed": .3}]},
                        {"name": "Sun", "transform": {"angles": list(angles)},
                         "components": [{"type": "SunLight", "color": light, "intensity": strength}]},
                        {"name": "Air", "components": [{"type": "SceneAir", "sky": "World/sky_day", "ambientLight": ambient,
                                                        "fogColor": fog, "fogStart": 45, "fogEnd": 150}]},
                        {"name": "[Root]", "children": [{"name": "Objects", "transform": {}, "children": parts}]}]})


if __name__ == "__main__":
    build()
