// Particles: born at the emitter, they fly by speed, gravity and acceleration, or round it on a spiral.
#include "stage/particles.h"

#include <cmath>
#include <map>
#include <pugixml.hpp>

#include "stage/canvas.h"
#include "stage/decimal.h"
#include "stage/files.h"
#include "stage/log.h"
#include "stage/random.h"
#include "stage/stage.h"

namespace tableclient::stage {
namespace {
using Rgba = std::array<float, 4>;  // 0 to 1
// In the order of Rgba's elements; addCorners relies on alpha being the last.
constexpr std::array kChannels{"Red", "Green", "Blue", "Alpha"};
constexpr float kMostParticles = 1000;  // each may fill the screen, and a frame has to end

// A value that differs from particle to particle.
struct Spread {
  float middle = 0;
  float variance = 0;
  // The factor runs from -1 to 1, so middle 10 and variance 3 give values from 7 to 13.
  float pick() const { return middle + variance * (2 * random01() - 1); }
};

class Settings {
 public:
  explicit Settings(const pugi::xml_node& dict) {
    // In a plist's dict each key is followed by its value as the next sibling. The value is kept
    // as text, whatever its element is.
    for (const pugi::xml_node key : dict.children("key"))
      values_[key.text().get()] = key.next_sibling().text().get();
  }
  const std::string& text(const std::string& key) const {
    // Static, because a reference to it is returned.
    static const std::string none;
    const auto at = values_.find(key);
    return at == values_.end() ? none : at->second;
  }
  // A value without a readable number counts as 0, so a setting that the file lacks needs no care
  // by the caller.
  float number(const std::string& key) const {
    std::string_view value = text(key);
    return static_cast<float>(std::clamp(takeDecimal(value).value_or(0), -1e5, 1e5));  // so all stays finite
  }
  Spread spread(const std::string& key, const std::string& variance) const {
    return {number(key), number(variance)};
  }
  Spread spread(const std::string& key) const { return spread(key, key + "Variance"); }
  // Here the word Variance stands before the channel: startColorRed goes with
  // startColorVarianceRed.
  std::array<Spread, 4> color(const std::string& key) const {
    std::array<Spread, 4> result;
    for (std::size_t i = 0; i < 4; ++i)
      result[i] = spread(key + kChannels[i], key + "Variance" + kChannels[i]);
    return result;
  }

 private:
  std::map<std::string, std::string> values_;
};

Rgba pick(const std::array<Spread, 4>& color) {
  Rgba result;
  // Clamped after the pick, since middle 0.9 with variance 0.3 may give 1.2, which channel() could
  // not put into a byte.
  for (std::size_t i = 0; i < 4; ++i) result[i] = std::clamp(color[i].pick(), 0.0f, 1.0f);
  return result;
}

// Takes 0 to 1 only, and rounds: 0.5 becomes 128.
std::uint8_t channel(float value) { return static_cast<std::uint8_t>(value * 255 + 0.5f); }

struct Particle {
  float age = 0;
  float life = 0;
  Affine birthplace;  // the emitter's space on the screen when the particle was born
  Vec2 at;
  Vec2 speed;
  float radial = 0;
  float tangential = 0;
  float angle = 0;  // on the spiral, in radians
  float turn = 0;   // radians a second
  float radius = 0;
  float finishRadius = 0;
  float startSize = 0;
  float finishSize = 0;
  float startRotation = 0;
  float finishRotation = 0;
  Rgba startColor{};
  Rgba finishColor{};
};
}  // namespace

struct Particles::System {
  std::vector<Particle> particles;
  std::vector<Canvas::Corner> corners;  // kept from frame to frame for its memory
  std::size_t most = 0;
  float rate = 0;       // particles a second
  float due = 0;        // particles to be born by now; a fraction of one waits for later steps
  float duration = -1;  // seconds in which particles are born; negative: without end
  float emitted = 0;    // seconds of these that have passed
  bool free = true;
  bool spiral = false;
  bool additive = false;
  Frame frame;
  Vec2 gravity;
  Vec2 placeVariance;
  Spread life, angle, speed, radial, tangential, turn, startRadius, finishRadius;
  Spread startSize, finishSize, startRotation, finishRotation;
  std::array<Spread, 4> startColor, finishColor;

  void read(const Settings& file);
  Particle born(const Affine& birthplace) const;
  void move(Particle& particle, float seconds) const;
  void step(float seconds, const Affine& emitter);
  void addCorners(const Particle& particle, Vec2 middle);
};

void Particles::System::read(const Settings& file) {
  most = static_cast<std::size_t>(std::clamp(file.number("maxParticles"), 0.0f, kMostParticles));
  life = file.spread("particleLifespan");
  // Needs most and life, which are read above. 100 particles that live 2 seconds make 50 a second;
  // without a positive lifespan none are born.
  rate = life.middle > 0 ? static_cast<float>(most) / life.middle : 0;  // that keeps the system full
  duration = file.number("duration");
  spiral = file.number("emitterType") == 1;             // 0: by speed and gravity
  additive = file.number("blendFuncDestination") == 1;  // OpenGL's number for keeping all that lies beneath
  gravity = {file.number("gravityx"), file.number("gravityy")};
  placeVariance = {file.number("sourcePositionVariancex"), file.number("sourcePositionVariancey")};
  angle = file.spread("angle");
  speed = file.spread("speed");
  // This variance and the tangential one don't follow the usual naming, so their keys are given in
  // full.
  radial = file.spread("radialAcceleration", "radialAccelVariance");
  tangential = file.spread("tangentialAcceleration", "tangentialAccelVariance");
  turn = file.spread("rotatePerSecond");
  // The spiral runs from maxRadius at birth to minRadius at the end, whichever of them is larger.
  startRadius = file.spread("maxRadius");
  finishRadius = file.spread("minRadius");
  startSize = file.spread("startParticleSize");
  finishSize = file.spread("finishParticleSize");
  startRotation = file.spread("rotationStart");
  finishRotation = file.spread("rotationEnd");
  startColor = file.color("startColor");
  finishColor = file.color("finishColor");
}

Particle Particles::System::born(const Affine& birthplace) const {
  Particle p;
  p.birthplace = birthplace;
  // May come out as 0 or less, when the variance is large; step() then drops the particle.
  p.life = life.pick();
  p.at.x = Spread{0, placeVariance.x}.pick();
  p.at.y = Spread{0, placeVariance.y}.pick();
  p.angle = radians(angle.pick());
  p.speed = Vec2{std::cos(p.angle), std::sin(p.angle)} * speed.pick();
  p.radial = radial.pick();
  p.tangential = tangential.pick();
  p.turn = radians(turn.pick());
  p.radius = startRadius.pick();
  p.finishRadius = finishRadius.pick();
  p.startSize = std::max(0.0f, startSize.pick());
  // The designers' way to say: as at the start.
  p.finishSize = finishSize.middle == -1 ? p.startSize : std::max(0.0f, finishSize.pick());
  p.startRotation = startRotation.pick();
  p.finishRotation = finishRotation.pick();
  p.startColor = pick(startColor);
  p.finishColor = pick(finishColor);
  // With age 0 and no time passed, this only sets the place. It overwrites the one picked above,
  // so the place variance has no effect on a spiral.
  if (spiral) move(p, 0);  // to its start radius
  return p;
}

// Moves a particle in the emitter's space at its birth, where the emitter is the origin. On a
// spiral the place follows from angle and age alone; otherwise each step adds to speed and place.
void Particles::System::move(Particle& p, float seconds) const {
  if (spiral) {
    p.angle += p.turn * seconds;
    // Halfway through its life a particle going from radius 100 to 0 is at 50. life has to be
    // above 0 here.
    const float radius = std::lerp(p.radius, p.finishRadius, p.age / p.life);
    p.at = Vec2{std::cos(p.angle), std::sin(p.angle)} * -radius;  // the angle points back to the emitter
    return;
  }
  const float distance = std::hypot(p.at.x, p.at.y);
  // Right at the emitter there is no direction outwards, and dividing by the distance would spoil
  // the place for good.
  const Vec2 out = distance > 0 ? p.at * (1 / distance) : Vec2{};
  const Vec2 across{-out.y, out.x};
  // A negative radial value pulls towards the emitter; a positive tangential one pushes
  // anticlockwise. The new speed already counts for this step: from rest, gravity -100 over 0.1
  // seconds gives speed -10 and a move of -1.
  p.speed = p.speed + (out * p.radial + across * p.tangential + gravity) * seconds;
  p.at = p.at + p.speed * seconds;
}

void Particles::System::step(float seconds, const Affine& emitter) {
  for (Particle& particle : particles) {
    particle.age += seconds;
    if (particle.age < particle.life) move(particle, seconds);
  }
  // Before the births, so that the dead make room under most, and so that draw() meets only ages
  // below life.
  std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });

  // Only births end here; those alive fly on until their time is up. A duration of 0 lets none be
  // born.
  if (duration >= 0 && emitted >= duration) return;
  emitted += seconds;
  due += rate * seconds;
  // At 50 a second, a step of 0.03 seconds makes 1.5 due: one is born, and 0.5 waits. One dropped
  // for its lifespan uses up its turn as well.
  for (; due >= 1 && particles.size() < most; --due) {
    Particle particle = born(emitter);
    if (particle.life > 0) particles.push_back(particle);
  }
  due = std::min(due, 1.0f);  // a full system owes nothing for the time that it was full
}

void Particles::System::addCorners(const Particle& p, Vec2 middle) {
  // From 0 up to, but not including, 1, as step() has removed all that are older.
  const float share = p.age / p.life;
  const float half = std::lerp(p.startSize, p.finishSize, share) / 2;
  const float tilt = radians(std::lerp(p.startRotation, p.finishRotation, share));
  // At a tilt of 90 degrees this points straight down; up is the same arrow turned a quarter
  // anticlockwise. Both are half the size long, so the square is as wide as the size says.
  const Vec2 right = Vec2{std::cos(tilt), -std::sin(tilt)} * half;  // the tilt is clockwise
  const Vec2 up{-right.y, right.x};
  Rgba c;
  for (std::size_t i = 0; i < 4; ++i) c[i] = std::lerp(p.startColor[i], p.finishColor[i], share);
  const Color color{channel(c[0]), channel(c[1]), channel(c[2])};
  const auto corner = [&](Vec2 at, float x, float y) {
    const Rect& part = frame.part;
    const Vec2 pixel{part.origin.x + part.size.width * x, part.origin.y + part.size.height * y};
    return Canvas::Corner{middle + at, pixel, color, channel(c[3])};
  };
  // Goes round the square from the lower left corner. The picture's y runs down, so its 1 belongs
  // to the lower corners.
  corners.insert(corners.end(), {corner(Vec2{} - right - up, 0, 1), corner(up - right, 0, 0),
                                 corner(up + right, 1, 0), corner(right - up, 1, 1)});
}

Particles::Particles() : system_(std::make_unique<System>()) {}
Particles::~Particles() = default;

// Never returns null. If the file can't be read, most stays 0 and the node remains empty, even
// after setEmissionRate().
std::shared_ptr<Particles> Particles::create(std::string_view file) {
  auto result = std::make_shared<Particles>();
  pugi::xml_document document;
  const bool isRead = loadFile(file, [&](const std::string& text) {
    // load_buffer copies the text, so document can still be used when text is gone.
    return document.load_buffer(text.data(), text.size()) && document.child("plist").child("dict");
  });
  if (!isRead) {
    log("no particles in " + std::string(file));
    return result;
  }
  const Settings settings(document.child("plist").child("dict"));
  result->system_->read(settings);
  if (const std::string& picture = settings.text("textureFileName"); !picture.empty()) {
    // Only the picture's file name counts, not its folder: fx/fire.plist naming art/spark.png
    // loads fx/spark.png.
    const auto beside = std::filesystem::path(file).parent_path() / std::filesystem::path(picture).filename();
    result->system_->frame = loadFrame(beside.generic_string());
  }
  return result;
}

// Replaces the rate worked out from the file. The number alive at once stays limited by most.
void Particles::setEmissionRate(float particlesPerSecond) {
  system_->rate = std::max(0.0f, particlesPerSecond);
}
void Particles::setFree(bool free) { system_->free = free; }
int Particles::count() const { return static_cast<int>(system_->particles.size()); }

void Particles::enter() {
  // The task holds a plain this, so leave() has to end it before the node may go.
  task_ = Stage::current().schedule([this](float seconds) {
    if (seconds <= 0) return;
    const int before = count();
    // All particles born in one step share this transform as their birthplace.
    system_->step(seconds, worldTransform());
    if (before + count() > 0) changed();  // also when the last one has gone
  });
}

void Particles::leave() { Stage::current().unschedule(task_); }

void Particles::draw(Canvas& canvas) const {
  System& system = *system_;
  if (system.particles.empty()) return;
  system.corners.clear();
  const Affine toHere = worldTransform().inverse();
  // A free particle goes from its birthplace to the screen and back into the node's present space.
  // If the emitter has moved from x 100 to 130, one at its origin is drawn at -30, and so stays at
  // 100 on the screen. Otherwise it moves along with the node.
  for (const Particle& particle : system.particles)
    system.addCorners(particle, system.free ? toHere(particle.birthplace(particle.at)) : particle.at);
  canvas.shapes(system.frame.texture.get(), system.corners, 4, system.additive);
}

}  // namespace tableclient::stage
