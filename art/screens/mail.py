"""What letters look like."""
import draw
from parts import *

RED, BLUE = "#E5534B", "#3F7BF0"


def pictures():
    stripe = lambda x, color: f'<path d="M{x} 0h24l-12 20h-24z" fill="{color}"/>'
    theme.save("Panel/airmail", theme.svg(96, 20, "".join(stripe(x, (RED, BLUE)[x // 48 % 2]) for x in (0, 48, 96))))
    lid = draw.r(0, 0, 76, 18, 6, draw.light(RED, 0.25)) + draw.f("M29 2H43V16H29Z", "#FFE9A8")
    draw.icon(
        "Image/gift_open",
        draw.r(14, 44, 68, 42, 6, RED)
        + draw.f("M41 46H55V84H41Z", "#FFE9A8")
        + draw.r(14, 40, 68, 12, 6, draw.dark(RED, 0.45))
        + f'<g transform="translate(10 26) rotate(-16) scale(.94)">{lid}</g>'
        + draw.l("M20 60V78", "#FFFFFF", 4, 0.6),
    )


def all():
    pictures()
