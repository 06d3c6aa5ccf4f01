"""Shared by all characters: materials, the components of their templates, and clips made from poses."""
from files import Material, Model
from shapes import ease, mix

CHARA = "Zumbrel/Yondel/Chara/Zadad_Yondel_chara"
BODY, HAIR = Material("body", CHARA), Material("hair", CHARA + "_hair")
MATERIAL_CONTROL = {"type": "CharaMaterialControl"}
HEAD_LOOK, FOOT_GROUNDER = {"type": "HeadLookController"}, {"type": "FootGrounder"}
MAP_LAYERS = 1 << 12 | 1 << 16


def shadow(radius):
    return {"type": "BlobShadow", "radius": radius, "ground": MAP_LAYERS}


def model_setting(*blend_shapes, **fields):
    shapes = [{"name": name, "index": i, "target": 0} for i, name in enumerate(blend_shapes)]
    return {"type": "CharacterBaseModelSetting", "faceBlendShapeList": shapes, **fields}


# A pose is {bone: angles}; "move" and "stretch" are the translation and scale of the hips, "ruin" the translation of
# what remains of a yondel. A motion is a function from 0..1 to a pose.
def value(pose, key):
    return pose.get(key, (1, 1, 1) if key == "stretch" else (0, 0, 0))


def through(*steps):
    """Returns a motion that interpolates smoothly between (moment, pose) steps."""

    def motion(moment):
        for (start, before), (end, after) in zip(steps, steps[1:]):
            if moment <= end:
                return {
                    key: mix(value(before, key), value(after, key), ease(start, end, moment)) for key in before | after
                }
        return steps[-1][1]

    return motion


def save_clips(path, skeleton, motions, steps=16):
    """`motions` is {number: (seconds, loops, motion)}. Each clip animates every bone that any of them
    animates, so that they can be blended."""
    sampled = {number: [motion(i / steps) for i in range(steps + 1)] for number, (*_, motion) in motions.items()}
    keys = sorted({key for poses in sampled.values() for pose in poses for key in pose})
    channels = {"move": ("Hips", "translation"), "stretch": ("Hips", "scale"), "ruin": ("Ruin", "translation")}
    for number, (seconds, loops, _) in motions.items():
        poses = [{channels.get(key, (key, "rotation")): value(pose, key) for key in keys} for pose in sampled[number]]
        Model(skeleton).animate(seconds, poses, loops).save(path.format(number))
