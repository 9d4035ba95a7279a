"""What stands on the islands: things of the cup, of the brawl and of the harbour."""
from buildings import castle
from solids import *


def banner(color, mark="white"):
    """A long flag that hangs from a pole, with a swallow's tail."""
    s = (Solid().turned(0, 0, [(.42, 0, "stone2"), (.34, .35, "stone2"), (.1, .35, "wood2"), (.08, 5.6, "wood2")], 6)
         .ball(0, 5.7, 0, .2, "gold", 1, 6, 4).box(.8, 5.1, 0, 1.6, .12, .12, "wood2"))
    s.face([(.15, 2.4, 0), (.15, 5.1, 0), (1.55, 5.1, 0), (1.55, 2.4, 0)], color)
    s.face([(.15, 1.9, 0), (.15, 2.4, 0), (.85, 2.4, 0)], color)
    s.face([(.85, 2.4, 0), (1.55, 2.4, 0), (1.55, 1.9, 0)], color)
    return s.face([(.45, 3.8, -.08), (.85, 4.4, -.08), (1.25, 3.8, -.08), (.85, 3.2, -.08)], mark)


def cup():
    """The prize, as high as a house, on steps for the three who were best."""
    s = Solid().turned(0, 0, [(4.6, 0, "stone2"), (4.6, .5, "stone2"), (3.6, .5, "stone"), (3.6, 1, "stone2"),
                              (2.5, 1, "stone"), (2.5, 1.7, "violet"), (1.9, 1.7, "stone")], 16)
    s.turned(0, 0, [(1.5, 1.7, "gold"), (1.2, 2.1, "gold"), (.4, 2.5, "gold"), (.4, 3.4, "gold"), (1.7, 4.2, "gold"),
                    (2.3, 5.4, "gold"), (2.5, 7, "lamp"), (2.7, 7.2, "lamp"), (2.4, 7.2, "gold"), (0, 6.4, "gold")], 14)
    for side in (-1, 1):
        for (x, y), (far, up) in (((2.3, 6.5), (3.5, 6.5)), ((3.5, 6.5), (3.4, 5.2)), ((3.4, 5.2), (2, 4.7))):
            s.face([(side * x, y - .2, 0), (side * x, y + .2, 0), (side * far, up + .2, 0), (side * far, up - .2, 0)],
                 "gold")
            s.box(side * (x + far) / 2, (y + up) / 2 - .15, 0, abs(far - x) + .3, abs(up - y) + .3, .3, "gold")
    star = [(1.15 * r * math.sin(k * math.pi / 5), 5.6 + 1.15 * r * math.cos(k * math.pi / 5), -2.62)
            for k, r in enumerate((1, .45) * 5)]
    for k in range(10):
        s.face([(0, 5.6, -2.75), star[k], star[(k + 1) % 10]], "white")
    return s


def balloons():
    """A bunch of them, tied to a stone."""
    s = Solid().ball(0, .15, 0, .35, "stone2", .8, 6, 4)
    for x, y, z, color in ((-.7, 3.2, 0, "red"), (.7, 3.3, .1, "blue"), (0, 4, .2, "gold"), (-.2, 2.9, -.4, "violet"),
                           (.5, 4.5, .3, "pink"), (-.7, 4.3, .3, "green")):
        s.ball(x, y, z, .55, color, 1.15, 8, 5)
        s.face([(-.03, .2, 0), (x - .03, y - .6, z), (x + .03, y - .6, z), (.03, .2, 0)], "dark")
    return s


def benches():
    """Three rows for those who watch, under a striped roof."""
    s = Solid()
    for i in range(3):
        s.box(0, 0, i * 1.3, 8, .6 + i * .7, 1.3, "wall3", ("pink", "gold", "blue")[i])
    for x in (-4.1, 4.1):
        s.box(x, 0, 2.9, .25, 5.6, .25, "wood2").box(x, 0, -.4, .2, 4.6, .2, "wood2")
    for i in range(8):
        x = -4.4 + i * 1.1
        s.face([(x, 4.5, -1), (x, 5.7, 3.3), (x + 1.1, 5.7, 3.3), (x + 1.1, 4.5, -1)], ("violet", "white")[i % 2])
        s.face([(x + .55, 3.95, -1), (x, 4.5, -1), (x + 1.1, 4.5, -1)], ("violet", "white")[i % 2])
    return s


def palm():
    s, bend = Solid(), lambda y: .09 * y * y / 2
    for k in range(5):
        low, high = k * .95, k * .95 + 1
        s.turned(bend(low), 0, [(.3 - k * .03, low, "wood"), (.36 - k * .03, high, "wood"), (0, high, "wood2")], 7)
    x, y = bend(4.8), 4.75
    for k in range(8):
        a = math.tau * (k + .3) / 8
        c, d = math.cos(a), math.sin(a)
        spine = [(x, y, 0), (x + 1.3 * c, y + .55, 1.3 * d), (x + 2.5 * c, y - .5, 2.5 * d)]
        for side, color in ((1, "leaf2"), (-1, "leaf")):
            edge = (x + 1.4 * c - side * .55 * d, y + .15, 1.4 * d + side * .55 * c)
            s.face([spine[0], spine[1], edge], color)
            s.face([spine[1], spine[2], edge], color)
    for k in range(3):
        s.ball(x + .3 * math.cos(k * 2.1), y - .2, .3 * math.sin(k * 2.1), .24, "wood2", 1, 6, 4)
    return s


def torch():
    """A bowl of fire on a stone."""
    s = Solid().turned(0, 0, [(.7, 0, "rock2"), (.5, .4, "rock"), (.4, 1.7, "rock"), (.8, 2.1, "dark"),
                              (.85, 2.4, "dark"), (.6, 2.4, "wood2"), (0, 2.4, "wood2")], 8)
    return flame(s, 0, 2.3, 0, 1)


def flame(s, x, y, z, size):
    s.turned(x, z, [(.3 * size, y, "red"), (.56 * size, y + .4 * size, "gold"), (.3 * size, y + 1 * size, "gold"),
                    (0, y + 1.7 * size, "lamp")], 6)
    return s.turned(x + .35 * size, z - .2 * size, [(.2 * size, y, "gold"), (.26 * size, y + .35 * size, "lamp"),
                                                    (0, y + .95 * size, "lamp")], 5)


def campfire():
    s = Solid()
    for k in range(8):
        a = math.tau * k / 8
        s.ball(1.15 * math.cos(a), .12, 1.15 * math.sin(a), .32, ("rock", "rock2")[k % 2], .8, 6, 4)
    for k in range(4):
        a = math.tau * k / 4 + .5
        c, d = math.cos(a), math.sin(a)
        s.face([(.9 * c - .14 * d, .05, .9 * d + .14 * c), (0, .9, 0), (.9 * c + .14 * d, .05, .9 * d - .14 * c)],
               "wood2")
    flame(s, 0, .15, 0, 1.1)
    for x, z, w, d in ((-2.9, .3, .8, 2.6), (.2, 2.8, 2.8, .8)):
        s.box(x, 0, z, w, .6, d, "wood", "wall2")
    return s


def tent(color="red"):
    s, peak, r = Solid(), (0, 4.1, 0), 2.7
    at = lambda k, q, y: (q * math.cos(math.tau * (k + .5) / 10), y, q * math.sin(math.tau * (k + .5) / 10))
    for k in range(10):
        stripe = (color, "wall")[k % 2]
        s.face([at(k, r, 0), at(k, r * .86, 1.7), at(k + 1, r * .86, 1.7), at(k + 1, r, 0)], stripe)
        s.face([at(k, r * 1.02, 1.6), peak, at(k + 1, r * 1.02, 1.6)], ("wall", color)[k % 2])
    s.face([(-.85, 0, -2.66), (0, 2.2, -2.5), (.85, 0, -2.66)], "dark")
    s.box(0, 4, 0, .1, 1.2, .1, "wood2")
    return s.face([(.05, 4.6, 0), (.05, 5.2, 0), (1, 4.9, 0)], "gold")


def weapons():
    """Spears and shields on a frame."""
    s = (Solid().box(-1.5, 0, 0, .2, 2, .3, "wood2").box(1.5, 0, 0, .2, 2, .3, "wood2")
         .box(0, 1.5, 0, 3.3, .18, .2, "wood"))
    for x, color in ((-1, "red"), (0, "gold"), (1, "blue")):
        s.box(x, 0, .2, .1, 2.9, .1, "wood").turned(x, .2, [(.17, 2.8, "white"), (0, 3.4, "white")], 4)
        for r, z, paint in ((.52, -.2, "wood2"), (.42, -.24, color), (.14, -.28, "lamp")):
            ring_ = [(x + r * math.cos(math.tau * k / 8), .95 + r * math.sin(math.tau * k / 8), z) for k in range(8)]
            s.face(ring_[::-1], paint)
    return s


def dummy():
    """Of straw, to practise on."""
    s = (Solid().box(0, 0, 0, .2, 1.4, .2, "wood2")
         .turned(0, 0, [(.4, .8, "gold"), (.62, 1.4, "path"), (.5, 2.1, "gold"), (.2, 2.2, "gold")], 8)
         .box(0, 1.75, 0, 2.2, .22, .22, "wood").ball(0, 2.6, 0, .45, "path", 1, 8, 5))
    for r, z, paint in ((.4, -.62, "white"), (.27, -.64, "red"), (.12, -.66, "white")):
        s.face([(r * math.cos(math.tau * k / 8), 1.45 + r * math.sin(math.tau * k / 8), z) for k in range(8)][::-1],
               paint)
    return s


def palisade():
    s = Solid()
    for k in range(7):
        x, h = (k - 3) * .78, 2.1 + (k * 5 % 3) * .25
        s.turned(x, 0, [(.38, 0, "wood"), (.36, h, "wood"), (0, h + .6, "path")], 6)
    return s.box(0, 1.1, -.4, 5.3, .2, .12, "wood2")


def ruin():
    """What is left of an old gate."""
    s = Solid()
    for x, h in ((-2.6, 5), (2.6, 3.1)):
        s.box(x, 0, 0, 1.9, .6, 1.9, "rock2").turned(x, 0, [(.75, .6, "rock"), (.65, h, "rock"), (0, h, "rock2")], 8)
        s.turned(x, 0, [(.86, h * .5, "rock2"), (.86, h * .5 + .3, "rock2"), (.6, h * .5 + .3, "rock2")], 8)
    s.box(-2.6, 5, 0, 2, .6, 2, "rock2").box(-1.2, 5.5, 0, 3.4, .7, 1.5, "rock")
    s.ball(-3.3, 5.5, -.9, .6, "leaf2", .6, 7, 4).ball(-.6, 6.1, -.5, .7, "leaf2", .5, 7, 4)
    s.ball(2.7, 3.1, -.3, .6, "leaf2", .5, 7, 4)
    return s.box(.9, 0, -1.6, 1.5, .8, 1.1, "rock").box(3.9, 0, -1.2, 1, .5, .9, "rock2")


def logs():
    """Felled, with an axe in the stump beside them."""
    s = Solid()
    for x, y, z in ((0, .4, 0), (0, .4, .85), (0, 1.05, .42)):
        at = lambda k, side: (x + side * 1.5, y + .42 * math.cos(math.tau * k / 7),
                              z + .42 * math.sin(math.tau * k / 7))
        for k in range(7):
            s.face([at(k + 1, -1), at(k, -1), at(k, 1), at(k + 1, 1)], "wood")
        for side in (-1, 1):
            s.face([at(k, side) for k in range(7)][::side], "path")
    s.turned(2.7, .2, [(.6, 0, "wood2"), (.5, .7, "path"), (0, .7, "path")], 8)
    return s.box(2.75, .7, .2, .1, 1.1, .1, "wood").box(2.95, 1.5, .2, .5, .35, .12, "rock2")


def sign_post():
    """It points to both sides."""
    s = Solid().box(0, 0, 0, .24, 2.9, .24, "wood2")
    for y, side, color in ((2.1, 1, "red"), (1.5, -1, "blue")):
        board_ = [(side * x, y + h, -.16) for x, h in ((-.5, 0), (-.5, .5), (1, .5), (1.4, .25), (1, 0))]
        s.face(board_[::side], "path").box(side * -.25, y + .12, -.2, .3, .26, .06, color)
    return s


def mushrooms():
    s = Solid()
    for x, z, size, color in ((0, 0, 1, "red"), (.8, .3, .7, "red"), (-.6, -.2, .55, "gold")):
        s.turned(x, z, [(.2 * size, 0, "wall"), (.16 * size, .6 * size, "wall")], 6)
        s.turned(x, z, [(.62 * size, .5 * size, color), (.45 * size, .95 * size, color), (0, 1.15 * size, color)], 8)
        for k in range(3):
            a = -math.pi / 2 + (k - 1) * .8
            s.ball(x + .5 * size * math.cos(a), .78 * size, z + .5 * size * math.sin(a), .1 * size, "white", 1, 5, 3)
    return s


def cargo():
    s = Solid()
    for x, y, z, w in ((-1, 0, 0, 1.5), (.7, 0, .3, 1.3), (-.6, 1.5, .1, 1.1)):
        s.box(x, y, z, w, w, w, "wood", "path").box(x, y + w * .42, z - w / 2, w + .04, w * .16, .08, "wood2")
    for x, z in ((2, -.2), (-2.3, -.5)):
        s.turned(x, z, [(.45, 0, "wood2"), (.6, .6, "wood"), (.45, 1.2, "wood2"), (0, 1.2, "path")], 9)
        s.turned(x, z, [(.6, .5, "dark"), (.62, .7, "dark")], 9)
    return s


def wreck():
    """The bow of a ship that came too close."""
    s = Solid()
    for k in range(5):
        z, w, h = k * 1.3, 1 + 1.7 * math.sin(min(k + .4, 3) * .5), 3.4 - k * .42
        nz, nw, nh = z + 1.3, 1 + 1.7 * math.sin(min(k + 1.4, 3) * .5), h - .42
        for side in (-1, 1):
            s.face([(side * .2, 0, z), (side * w, h, z), (side * nw, nh, nz), (side * .2, 0, nz)],
                   ("wood", "wood2")[k % 2])
            s.box(side * w, h - .1, z, .18, .5, .18, "wood2")
    s.face([(-1.2, 3.4, 0), (1.2, 3.4, 0), (0, 0, -.6)], "wood2")
    s.box(0, 1, 2.6, .3, 6, .3, "wood2").box(0, 5.2, 2.6, 3.6, .2, .2, "wood2")
    return s.face([(-1.6, 5.2, 2.5), (1.6, 5.2, 2.5), (1.3, 3, 2.3), (.3, 3.5, 2.3), (-.8, 2.7, 2.3)], "white")


def lighthouse():
    s = Solid().turned(0, 0, [(4.2, 0, "rock2"), (3.6, 1, "rock"), (2.4, 1.2, "rock")], 9)
    for k in range(5):
        r = 2 - k * .2
        s.turned(0, 0, [(r, 1 + k * 2, ("white", "red")[k % 2]), (r - .2, 3 + k * 2, "white")], 10)
    s.turned(0, 0, [(1.9, 11, "dark"), (1.9, 11.3, "dark"), (.9, 11.3, "lamp"), (.9, 12.8, "lamp"), (1.5, 12.8, "red"),
                    (0, 14.4, "red")], 10)
    return s


def crag():
    """A rock in the sea, with a tree on top."""
    s = Solid().turned(0, 0, [(3.4, -1.5, "rock2"), (2.8, .6, "rock"), (2.3, 2.8, "rock"), (1.7, 3.6, "leaf2"),
                              (0, 4, "leaf2")], 7)
    s.turned(3.2, -.8, [(1.6, -1.5, "rock2"), (1.1, .7, "rock"), (0, 1.3, "rock")], 6)
    return s.turned(0, 0, [(.2, 3.8, "wood"), (.15, 5, "wood")], 5).ball(0, 5.8, 0, 1.2, "leaf", .9, 7, 5)


def keep():
    """A castle on an island of its own, far out."""
    return (Solid().turned(0, 0, [(13, -1.5, "rock2"), (10.5, 2, "rock"), (9, 5, "rock"), (8, 6, "leaf2"),
                                  (0, 6.3, "leaf2")], 9)
            .add(castle(), 0, 0, .7, 6.1)
            .turned(11, -5, [(3, -1.5, "rock2"), (2.2, 1.6, "rock"), (0, 2.4, "leaf2")], 7))


def sail():
    s = Solid().turned(0, 0, [(.5, -.3, "wood2"), (1.3, .6, "wood"), (1.1, .6, "wood2"), (0, .4, "wood2")], 10, .5)
    s.box(0, .4, 0, .12, 5, .12, "wood2")
    s.face([(.1, 1, 0), (.1, 5.2, 0), (2, 1.2, 0)], "white")
    return s.face([(-.1, 1, 0), (-1.4, 1.2, 0), (-.1, 4.6, 0)], "red")


# Name, mesh, what keeps people out (x, z, width, depth, height), and the width of the shadow
THINGS = ([(f"Banner{color.title()}", banner(color, mark), [(0, 0, .9, .9, 3)], 1.8)
           for color, mark in (("red", "gold"), ("blue", "white"), ("green", "lamp"), ("violet", "white"),
                               ("gold", "red"))] +
          [("Cup", cup(), [(0, 0, 8.6, 8.6, 4)], 10), ("Balloons", balloons(), [(0, 0, .8, .8, 3)], 2.4),
           ("Benches", benches(), [(0, 1.2, 8.6, 4.6, 3)], 10), ("Palm", palm(), [(0, 0, 1, 1, 3)], 4.4),
           ("Torch", torch(), [(0, 0, 1.6, 1.6, 3)], 2.4), ("Campfire", campfire(), [(0, 0, 2.8, 2.8, 2)], 4),
           ("Tent", tent(), [(0, 0, 5.2, 5.2, 3)], 7), ("TentBlue", tent("blue"), [(0, 0, 5.2, 5.2, 3)], 7),
           ("Weapons", weapons(), [(0, 0, 3.6, .9, 3)], 3.6), ("Dummy", dummy(), [(0, 0, 1, 1, 3)], 2.2),
           ("Palisade", palisade(), [(0, 0, 5.6, 1, 3)], 5.6),
           ("Ruin", ruin(), [(-2.6, 0, 2.2, 2.2, 4), (2.6, 0, 2.2, 2.2, 4), (.9, -1.6, 1.6, 1.2, 2)], 8),
           ("Logs", logs(), [(.6, .4, 4.4, 1.8, 2)], 4.6), ("Sign", sign_post(), [(0, 0, .8, .8, 3)], 1.8),
           ("Mushrooms", mushrooms(), [(0, 0, 1.8, 1, 1)], 2.2), ("Cargo", cargo(), [(0, 0, 5, 2, 2)], 5.4),
           ("Wreck", wreck(), [(0, 3, 5, 7.4, 3)], 9),
           ("Lighthouse", lighthouse(), [(0, 0, 8, 8, 4)], 10), ("Crag", crag(), [], 0), ("Keep", keep(), [], 0),
           ("Sail", sail(), [], 0)])
