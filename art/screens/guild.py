"""The banner that hangs in a guild's hall."""
from parts import *

CLOTH, THREAD = "#3A66C9", "#FFD36B"  # the banner and its trim


def banner_picture():
    """It hangs from a rod and ends in two points."""
    cloth = "M22 22H386V592L204 548L22 592Z"
    trim = "M38 22V568L204 528L370 568V22"
    svg = theme.svg(
        612,
        930,
        f'<path d="{cloth}" fill="{CLOTH}" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>'
        f'<path d="M24 24H52V584L24 590Z" fill="#FFFFFF" fill-opacity=".12"/><path d="M22 24H386V46H22Z" fill="{ink}" fill-opacity=".18"/>'
        f'<path d="{trim}" fill="none" stroke="{THREAD}" stroke-width="4" stroke-linejoin="round"/>'
        + theme.box(6, 6, 396, 26, 13, "#C07A45", ink, 4)
        + '<path d="M20 14H388" stroke="#E0A470" stroke-width="4" stroke-linecap="round"/>'
        + "".join(f'<circle cx="{x}" cy="19" r="13" fill="{theme.gold}" stroke="{ink}" stroke-width="4"/>' for x in (17, 391)),
        "0 0 408 620",
    )
    theme.save("Image/guild_banner", svg)


def all():
    banner_picture()
