// Skeletons: reads the rig, moves its tracks with the clock, and works out the pose only when it is drawn.
#include "stage/skeleton.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "stage/canvas.h"
#include "stage/files.h"
#include "stage/log.h"
#include "stage/stage.h"

namespace tableclient::stage {
namespace {
using Json = nlohmann::json;
using Value = std::array<float, 4>;  // as many as the property has

// What a timeline can change. Bones have the first three, slots all.
enum Property { Place, Rotation, Scale, Tint, Picture };

// A property as the file knows it: its name there, how many numbers it takes, and the value for a
// part that doesn't give it.
struct Trait {
  const char* name;
  std::size_t numbers;
  Value usual;
};
// The order must be that of Property, as an index into this list is cast to a Property, and a
// Property is used as an index into it and into a Pose.
constexpr std::array<Trait, 5> kTraits{{{"pos", 2, {0, 0}},
                                        {"rotation", 1, {0}},
                                        {"scale", 2, {1, 1}},
                                        {"color", 4, {255, 255, 255, 255}},
                                        {"picture", 1, {-1}}}};  // an index into the pictures, -1 for none
using Pose = std::array<Value, kTraits.size()>;

struct Part {     // a bone or a slot
  int bone = -1;  // that it hangs on
  Pose own{};
};

struct Key {
  float time;
  Value value;
};

// How one property of one part changes. The reader drops lists without keys and throws unless the
// times rise strictly; at() relies on both.
struct Timeline {
  std::size_t part;
  Property property;
  std::vector<Key> keys;
};

struct Motion {
  std::string name;
  std::vector<Timeline> timelines;
  float length = 0;
};

// What plays under one number, and what waits behind it. Once ended, a track stays at its last
// moment, so its final pose is still drawn until something replaces or clears it.
struct Track {
  struct Play {
    const Motion* motion;
    bool loop;
  };
  Play now;
  double time = 0;
  bool ended = false;
  std::vector<Play> next = {};
};

// The value before the first key is that key's, and after the last key the last one's. In between
// it is blended: with keys of 10 at 1 s and 30 at 3 s, 1.5 s gives a share of 0.25, and so 15.
Value at(const Timeline& timeline, float time) {
  const auto& keys = timeline.keys;
  const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (after == keys.begin()) return after->value;
  const Key& from = *std::prev(after);
  // A picture is an index, and halfway between two indices lies no picture that was meant. So it
  // stays until the next key's time has come.
  if (after == keys.end() || timeline.property == Picture) return from.value;
  // Never divides by zero, as each key is later than the one before.
  const float share = (time - from.time) / (after->time - from.time);
  Value value;
  for (std::size_t i = 0; i < value.size(); ++i) value[i] = std::lerp(from.value[i], after->value[i], share);
  return value;
}

// Angle 0, scale 2 and 3, and place 10, 5 give {2, 0, 0, 3, 10, 5}. Tint and picture play no part
// here.
Affine transform(const Pose& pose) {
  const float angle = radians(pose[Rotation][0]);
  const auto [sx, sy] = std::pair(pose[Scale][0], pose[Scale][1]);
  const float sine = std::sin(angle);
  const float cosine = std::cos(angle);
  return {cosine * sx, -sine * sx, sine * sy, cosine * sy, pose[Place][0], pose[Place][1]};
}

// A damaged file may say anything, and a pose stays finite.
float number(const Json& json) { return static_cast<float>(std::clamp(json.get<double>(), -1e6, 1e6)); }
}  // namespace

struct Skeleton::Rig {
  std::vector<Part> parts;  // the bones, then the slots
  std::size_t bones = 0;    // how many of the parts are bones
  std::vector<Frame> pictures;
  // Tracks point to these motions. A map leaves its entries where they are, and nothing is added
  // or removed once the file is read.
  std::map<std::string, Motion, std::less<>> motions;
  std::map<int, Track> tracks;
  std::function<void(int, std::string_view)> end;
  std::vector<Pose> poses;  // kept from frame to frame for its memory, as places is
  std::vector<Affine> places;

  const Motion* find(std::string_view name) const {
    const auto at = motions.find(name);
    return at == motions.end() ? nullptr : &at->second;
  }
};

namespace {
// Reads the file's parts by name. What is not as it should be throws.
class Reader {
 public:
  Reader(std::string_view file, std::vector<Frame>& pictures)
      : folder_(std::filesystem::path(file).parent_path()), pictures_(pictures) {}

  using Names = std::map<std::string, std::size_t>;

  Part part(const Json& json, const char* parent, const Names& bones) {
    Part result;
    // Finds only bones that were read before this part, and throws for others. So a parent
    // precedes its children in the list, which draw() needs.
    if (json.contains(parent)) result.bone = static_cast<int>(bones.at(json.at(parent)));
    for (std::size_t i = 0; i < kTraits.size(); ++i) {
      const auto property = static_cast<Property>(i);
      const auto given = json.find(kTraits[i].name);
      // A single value may stand without a list: a rotation of 30 is read as [30]. A picture's
      // name works the same way.
      result.own[i] = given == json.end()
                          ? kTraits[i].usual
                          : value(property, given->is_array() ? *given : Json::array({*given}), 0);
    }
    return result;
  }

  // One entry names a bone or a slot and may move several of its properties; each becomes a
  // timeline. The motion is as long as its latest key, and timelines that end sooner hold their
  // last value.
  Motion motion(const std::string& name, const Json& json, const Names& bones, const Names& slots) {
    Motion result{name, {}, 0};
    for (const Json& entry : json) {
      const bool bone = entry.contains("bone");
      const std::size_t part = bone ? bones.at(entry.at("bone")) : slots.at(entry.at("slot"));
      for (std::size_t i = 0; i < kTraits.size(); ++i) {
        if (!entry.contains(kTraits[i].name)) continue;
        Timeline timeline{part, static_cast<Property>(i), {}};
        for (const Json& key : entry.at(kTraits[i].name)) {
          const float time = number(key.at(0));
          if (time < 0 || (!timeline.keys.empty() && time <= timeline.keys.back().time))
            throw std::runtime_error("the keys' times do not rise in " + name);
          timeline.keys.push_back({time, value(timeline.property, key, 1)});
        }
        if (timeline.keys.empty()) continue;
        result.length = std::max(result.length, timeline.keys.back().time);
        result.timelines.push_back(std::move(timeline));
      }
    }
    return result;
  }

 private:
  // From the list's place `first` on: a timeline's key begins with its time.
  Value value(Property property, const Json& list, std::size_t first) {
    // The file gives a name, the pose keeps an index.
    if (property == Picture) return {picture(list.at(first))};
    Value result{};
    for (std::size_t i = 0; i < kTraits[property].numbers; ++i) result[i] = number(list.at(first + i));
    if (property == Tint) {
      for (float& channel : result) channel = std::clamp(channel, 0.0f, 255.0f);
    }
    return result;
  }

  // Loads each picture once, however many slots and keys name it. An empty name means that the
  // slot shows nothing.
  float picture(const std::string& name) {
    if (name.empty()) return -1;
    const auto [at, fresh] = known_.try_emplace(name, pictures_.size());
    if (fresh) pictures_.push_back(loadFrame((folder_ / name).generic_string()));
    return static_cast<float>(at->second);
  }

  std::filesystem::path folder_;
  std::vector<Frame>& pictures_;
  Names known_;
};
}  // namespace

Skeleton::Skeleton() : rig_(std::make_unique<Rig>()) {}
Skeleton::~Skeleton() = default;

std::shared_ptr<Skeleton> Skeleton::create(std::string_view file) {
  auto result = std::make_shared<Skeleton>();
  result->file_ = file;
  return result;
}

void Skeleton::load() const {
  if (file_.empty()) return;
  // Emptied before reading, so that a file that can't be read isn't tried again with every draw.
  const std::string file = std::exchange(file_, {});
  const bool isRead = loadFile(file, [&](const std::string& text) {
    // Filled apart and moved into place at the end: if something in the file throws, the skeleton
    // keeps its empty rig rather than half of one.
    Rig rig;
    const Json json = Json::parse(text);
    Reader reader(file, rig.pictures);
    Reader::Names bones;
    Reader::Names slots;
    for (const Json& bone : json.at("bones")) {
      rig.parts.push_back(reader.part(bone, "parent", bones));
      // Counts on even if the name is taken, so the numbers stay equal to the places in the list
      // of parts. Of two bones with one name, the first is found.
      bones.emplace(bone.at("name"), rig.bones++);
    }
    for (const Json& slot : json.at("slots")) {
      slots.emplace(slot.at("name"), rig.parts.size());
      rig.parts.push_back(reader.part(slot, "bone", bones));
    }
    for (const auto& [name, motion] : json.at("animations").items())
      rig.motions.emplace(name, reader.motion(name, motion, bones, slots));
    rig.end = std::move(rig_->end);  // onEnd may have been called before the file is read
    *rig_ = std::move(rig);
    return true;
  });
  if (!isRead) log("no skeleton " + file);
}

// Starts at once and from the beginning, even if the same animation runs already. What played on
// the track and waited there is dropped without a call of the end handler. An unknown name changes
// nothing.
bool Skeleton::play(int track, std::string_view animation, bool loop) {
  load();
  const Motion* motion = rig_->find(animation);
  if (!motion) return false;
  rig_->tracks[track] = Track{.now = {motion, loop}};
  changed();
  return true;
}

// Needs no load(): a track exists only after play() has read the file. If nothing runs on the
// track, the animation starts right away.
bool Skeleton::queue(int track, std::string_view animation, bool loop) {
  const auto at = rig_->tracks.find(track);
  if (at == rig_->tracks.end() || at->second.ended) return play(track, animation, loop);
  const Motion* motion = rig_->find(animation);
  if (motion) at->second.next.push_back({motion, loop});
  return motion;
}

void Skeleton::clearTracks() {
  rig_->tracks.clear();
  changed();
}

void Skeleton::onEnd(std::function<void(int, std::string_view)> handler) { rig_->end = std::move(handler); }

void Skeleton::enter() {
  task_ = Stage::current().schedule([this](float seconds) { step(seconds); });
}

void Skeleton::leave() { Stage::current().unschedule(task_); }

void Skeleton::step(float seconds) {
  std::vector<std::pair<int, const Motion*>> ended;
  for (auto& [number, track] : rig_->tracks) {
    if (track.ended) continue;
    changed();
    track.time += seconds * timeScale_;
    // A long frame may pass several short animations, so this repeats until the time lies within
    // one.
    while (track.time >= track.now.motion->length) {
      const double length = track.now.motion->length;
      // A loop goes on only while nothing waits; otherwise it ends with its current round. With a
      // length of 2, a time of 5.5 becomes 1.5. A length of 0 would make fmod return no number.
      if (track.now.loop && track.next.empty()) {
        track.time = length > 0 ? std::fmod(track.time, length) : 0;
        break;
      }
      ended.emplace_back(number, track.now.motion);
      if (track.next.empty()) {
        track.ended = true;
        track.time = length;
        break;
      }
      track.now = track.next.front();
      track.next.erase(track.next.begin());
      // The rest of the frame goes to the next one: at 1.2 s, an animation of 1 s hands over 0.2
      // s.
      track.time -= length;
    }
  }
  // The handler may play something else, or give itself up for another.
  if (ended.empty() || !rig_->end) return;
  // A copy, as the handler may call onEnd and so replace the function that is running. The calls
  // wait until the loop is over, because play() and clearTracks() change the tracks that it walks
  // through.
  const auto handler = rig_->end;
  for (const auto& [number, motion] : ended) handle(handler, number, motion->name);
}

void Skeleton::draw(Canvas& canvas) const {
  load();
  Rig& rig = *rig_;
  rig.poses.clear();
  for (const Part& part : rig.parts) rig.poses.push_back(part.own);
  // Tracks come in the order of their numbers, and a timeline replaces a value instead of adding
  // to it. So where two tracks move the same property, the higher number wins; what no track moves
  // stays as the file has it.
  for (const auto& [number, track] : rig.tracks) {
    for (const Timeline& timeline : track.now.motion->timelines)
      rig.poses[timeline.part][timeline.property] = at(timeline, static_cast<float>(track.time));
  }
  rig.places.clear();
  // One pass is enough, as the bone that a part hangs on comes earlier in the list.
  for (std::size_t i = 0; i < rig.parts.size(); ++i) {
    const int bone = rig.parts[i].bone;
    const Affine& outer = bone < 0 ? worldTransform() : rig.places[static_cast<std::size_t>(bone)];
    rig.places.push_back(outer * transform(rig.poses[i]));
  }
  const float opacity = worldOpacity();
  // Slots are painted in the file's order, later ones over earlier ones.
  for (std::size_t i = rig.bones; i < rig.parts.size(); ++i) {
    const Value& tint = rig.poses[i][Tint];
    const float picture = rig.poses[i][Picture][0];
    if (picture < 0) continue;
    const Frame& frame = rig.pictures[static_cast<std::size_t>(picture)];
    canvas.enter(rig.places[i], opacity * tint[3] / 255);
    // Fits into 8 bits, since the reader keeps tints within 0 to 255 and blending doesn't leave
    // that range.
    const auto channel = [](float value) { return static_cast<std::uint8_t>(std::lround(value)); };
    canvas.frame(frame, {{-frame.size.width / 2, -frame.size.height / 2}, frame.size},
                 {channel(tint[0]), channel(tint[1]), channel(tint[2])});
  }
}

}  // namespace tableclient::stage
