// All that the window shows in a frame, as triangles. SDL's renderer draws each batch of them in one call.
#pragma once

#include <algorithm>
#include <array>
#include <span>
#include <vector>

#include <SDL.h>

namespace tableclient::stage {

class Triangles {
 public:
  // How far a frame has come; a node's part of it reaches from one mark to another.
  struct Mark {
    std::size_t vertex = 0;
    std::size_t index = 0;
    friend Mark operator+(Mark a, Mark b) { return {a.vertex + b.vertex, a.index + b.index}; }
    friend Mark operator-(Mark a, Mark b) { return {a.vertex - b.vertex, a.index - b.index}; }
  };
  // What all triangles of a batch have in common.
  struct Style {
    SDL_Texture* page;  // a texture that many pictures share; null: plain colours
    SDL_BlendMode blend;
    SDL_Rect clip;
  };

  void clear() { batches_.clear(), end_ = {}; }
  Mark end() const { return end_; }

  // Fills a shape, from its first corner, which must see all others.
  void add(const Style& style, std::span<const SDL_Vertex> corners) {
    Batch& target = batchFor(style);
    const Mark length{corners.size(), 3 * (corners.size() - 2)};
    auto* place = room(places_, end_.vertex, length.vertex);
    SDL_Color* color = room(colors_, end_.vertex, length.vertex);
    for (const SDL_Vertex& corner : corners) {
      *place++ = {corner.position, corner.tex_coord};
      *color++ = corner.color;
    }
    const int first = nextIn(target);
    int* index = room(indices_, end_.index, length.index);
    for (int i = 2; i < static_cast<int>(corners.size()); ++i) {
      for (const int corner : {0, i - 1, i}) *index++ = first + corner;
    }
    target.end = end_ = end_ + length;
  }

  // Adds a part of another frame, which may reach over several batches.
  void copy(const Triangles& other, Mark from, Mark to) {
    if (from.index == to.index) return;  // hidden, as most of a table is
    const auto begin = [](const Batch& batch) { return batch.begin.index; };
    auto source = std::ranges::upper_bound(other.batches_, from.index, {}, begin) - 1;  // `from` lies in it
    for (; from.index < to.index; ++source) {
      const Mark stop = source->end.index < to.index ? source->end : to;
      const Mark length = stop - from;
      Batch& target = batchFor(source->style);
      std::copy_n(&other.places_[from.vertex], length.vertex, room(places_, end_.vertex, length.vertex));
      std::copy_n(&other.colors_[from.vertex], length.vertex, room(colors_, end_.vertex, length.vertex));
      // Indices count from their batch's first vertex, and here that is another one.
      const int shift = nextIn(target) - static_cast<int>(from.vertex - source->begin.vertex);
      int* const indices = room(indices_, end_.index, length.index);
      std::copy_n(&other.indices_[from.index], length.index, indices);
      if (shift != 0) std::for_each_n(indices, length.index, [shift](int& index) { index += shift; });
      target.end = end_ = end_ + length;
      from = stop;
    }
  }

  void draw(SDL_Renderer* renderer) const {
    for (const Batch& batch : batches_) {
      const auto& [style, begin, end] = batch;
      SDL_RenderSetClipRect(renderer, &style.clip);
      style.page ? SDL_SetTextureBlendMode(style.page, style.blend)
                 : SDL_SetRenderDrawBlendMode(renderer, style.blend);
      const auto& [at, onPage] = places_[begin.vertex];
      const Mark length = end - begin;
      SDL_RenderGeometryRaw(renderer, style.page, &at.x, sizeof places_[0], &colors_[begin.vertex],
                            sizeof(SDL_Color), &onPage.x, sizeof places_[0], static_cast<int>(length.vertex),
                            &indices_[begin.index], static_cast<int>(length.index), sizeof(int));
    }
    SDL_RenderSetClipRect(renderer, nullptr);
  }

 private:
  struct Batch {
    Style style;
    Mark begin, end;
  };

  // The last one, or a new one where that has another style.
  Batch& batchFor(const Style& style) {
    const Style* const last = batches_.empty() ? nullptr : &batches_.back().style;
    const bool isSame = last && last->page == style.page && last->blend == style.blend &&
                        SDL_RectEquals(&last->clip, &style.clip);
    return isSame ? batches_.back() : batches_.emplace_back(Batch{style, end_, end_});
  }

  // The next vertex, as the batch's indices count: from its own first one.
  int nextIn(const Batch& batch) const { return static_cast<int>(end_.vertex - batch.begin.vertex); }

  // Where so many more are to be written. The lists only grow, and are longer than the frame.
  template <class T>
  static T* room(std::vector<T>& list, std::size_t used, std::size_t more) {
    if (used + more > list.size()) list.resize(2 * (used + more));
    return list.data() + used;
  }

  std::vector<Batch> batches_;
  Mark end_;
  // For each vertex its point on the output, then its point on the page. Where SDL 2 is a layer over SDL 3, a
  // rectangle is copied whole, which is much faster, only if its points on the page are 16 bytes apart.
  std::vector<std::array<SDL_FPoint, 2>> places_;
  std::vector<SDL_Color> colors_;
  std::vector<int> indices_;
};

}  // namespace tableclient::stage
