// Draws the scene in each frame in which something has changed. The rest is copied from the last one: by
// Node::changed a node is outdated_, with all that hangs in it, and what it hangs in is outdatedBelow_.
#pragma once

#include <utility>

#include "stage/atlas.h"
#include "stage/font.h"
#include "stage/node.h"
#include "stage/painter.h"

namespace tableclient::stage {

class ScenePainter {
 public:
  static void noteChange() { hasChanged_ = true; }     // what the next frame shows differs from the last one
  static bool hasChanged() { return hasChanged_; }     // since the last draw()
  void drawAnew() { noteChange(), hasLast_ = false; }  // another scene or size: the next frame copies nothing
  void dropPages() { noteChange(), atlas_.reset(); }   // before their renderer goes, or when it has lost them
  Atlas* atlas() { return atlas_ ? &*atlas_ : nullptr; }

  void draw(const Node* scene, SDL_Renderer* renderer, Size output, float scale) {
    hasChanged_ = false;
    if (!atlas_ || !atlas_->valid(scale)) {
      atlas_.reset();
      purgeGlyphs();  // they were drawn for its scale
      atlas_.emplace(renderer, scale);
      hasLast_ = false;
    }
    if (atlas_->freeRoom()) hasLast_ = false;  // some pictures have gone
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    painter_.begin(&*atlas_, {static_cast<int>(output.width), static_cast<int>(output.height)}, scale);
    lastAt_ = {};
    const bool anew = !std::exchange(hasLast_, true);
    if (scene) drawNode(*scene, 1, anew);
    painter_.end(renderer);
  }

 private:
  // Draws a node with all that hangs in it. anew: nothing of it may be copied, as a node above has changed.
  void drawNode(const Node& node, float opacity, bool anew) {
    anew = anew || node.outdated_;
    const bool isSame = !anew && !node.outdatedBelow_;
    node.outdated_ = node.outdatedBelow_ = false;
    opacity *= static_cast<float>(node.opacity_) / 255;
    add(node.drawn_, isSame, [&] {
      if (node.visible_ && opacity > 0) drawShown(node, opacity, anew);
    });
  }

  void drawShown(const Node& node, float opacity, bool anew) {
    const bool clips = node.clips();
    if (clips) {
      painter_.enter(node.worldTransform(), opacity);
      painter_.pushClip({{}, node.size_});
    }
    if (!painter_.clippedAway()) {
      auto child = node.children_.begin();
      for (; child != node.children_.end() && (*child)->zOrder_ < 0; ++child)
        drawNode(**child, opacity, anew);
      add(node.drawnOwn_, !anew, [&] {
        painter_.enter(node.worldTransform(), opacity);
        node.draw(painter_);
      });
      for (; child != node.children_.end(); ++child) drawNode(**child, opacity, anew);
    }
    if (clips) painter_.popClip();
  }

  // Copies a part of the last frame if it is the same, or else draws it. lastAt_ steps over the old part
  // either way: if of A, B and C only B has changed, C is copied from behind the old B. A node whose children
  // come, go or change places is outdated_, so in there nothing is copied.
  void add(Node::Drawn& length, bool isSame, const auto& drawIt) {
    const Painter::Mark lastEnd = lastAt_ + Painter::Mark{length.vertices, length.indices};
    if (isSame) {
      painter_.repeat(lastAt_, lastEnd);
    } else {
      const Painter::Mark start = painter_.reached();
      drawIt();
      const auto [vertices, indices] = painter_.reached() - start;
      length = {vertices, indices};
    }
    lastAt_ = lastEnd;
  }

  static inline bool hasChanged_ = true;
  std::optional<Atlas> atlas_;
  Painter painter_;
  bool hasLast_ = false;  // the painter keeps a frame of this scene, on these pages
  Painter::Mark lastAt_;  // where the next part of that frame begins
};

}  // namespace tableclient::stage
