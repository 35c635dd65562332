"""The sparks of the countdown."""
from art.shapes import COMMON, WHITE, disc, picture, plist


def sparks(name, **values):
    settings = {"emitterType": 0, "duration": -1, "blendFuncSource": 770, "blendFuncDestination": 1,
                "angle": 90, "angleVariance": 180, "finishParticleSize": 2,
                "startColorRed": 1, "startColorGreen": 0.82, "startColorBlue": 0.45,
                "finishColorRed": 0.95, "finishColorGreen": 0.6, "finishColorBlue": 0.2,
                "finishColorAlpha": 0, **values}
    plist(f"{COMMON}/particle/{name}.plist", "<key>textureFileName</key><string>spark.png</string>",
          *(f"<key>{key}</key><real>{value}</real>" for key, value in settings.items()))


def draw_sparks():
    picture(f"{COMMON}/particle/spark", 32, 32, *(
        disc(16, 16, r, WHITE, opacity=opacity) for r, opacity in ((15, 0.12), (11, 0.25), (7, 0.5), (4, 1))))
    sparks("countdown_trail", maxParticles=8, particleLifespan=0.9, particleLifespanVariance=0.2, speed=6,
           speedVariance=4, startParticleSize=12, startParticleSizeVariance=3, startColorAlpha=0.5)
    sparks("countdown_head", maxParticles=30, particleLifespan=0.3, particleLifespanVariance=0.1, speed=35,
           speedVariance=20, startParticleSize=14, startParticleSizeVariance=4, startColorAlpha=0.7)
