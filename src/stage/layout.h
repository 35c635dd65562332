// Layouts: node trees read from XML files, one widget a line, children inside their parent in drawing order.
//
//   <Layout size="1242 2208">
//     <Panel name="rootpanel" pos="621 1104" size="1242 2208" clip="true">
//       <Button name="startbutton" pos="100 80" normal="common/blue.png" title="Start" callback="OnStart"/>
//     </Panel>
//   </Layout>
//
// The file of module "folder.sub.name" is folder/sub/name.xml. A layout that differs little from another
// names only what differs. A <Set> may also give a widget another parent, or by rename="..." another name (a
// root without one is called "Node"). Any other element is added, to the root or to the parent that it names:
//
//   <Layout extends="crbpoker.uiscrp.chinese.mainscene.mainscene">
//     <Set name="betchipnode" pos="114.72 107.85" parent="rebetbgimg"/>
//     <Text name="hinttext" pos="80 20" parent="rebetbgimg"/>
//   </Layout>
//
// Every element takes
//   name  pos="x y"  size="w h"  anchor="x y"  scale="s" or "x y"  rotation  skew="x y"  color="r g b"
//   opacity="0-255"  visible  z  tag
// and every widget touch="true|false", enabled, swallow and callback. All widgets and pictures stand on their
// middle unless they say otherwise. Each number of pos and size may be a percentage of the parent's size, as
// in pos="50% 120", and then follows it. The elements and what only they take:
//   Node
//   Sprite      src
//   Digits      text  src (characters side by side)  glyph="w h" (of one)  first (the picture's first one)
//   Ring        src  percent (so much of it shows, as an arc from 12 o'clock)  reverse
//   Panel       clip  back="r g b a"  backsrc
//   Image       src  nine="x y w h" (the middle part, from the picture's upper left corner)
//   Button      normal  pressed  disabled  nine  title  titlesize  titlecolor
//   Text        text  fontsize  font ("number" for amounts)  align="left|center|right"
//               valign="top|center|bottom"  shadow="r g b x y"  outline="r g b width"; its size is the box
//               that it wraps in; fit="true" shrinks, then shortens, what is too long for the box
//   RichText    its children take these alone: <Run text fontsize color/>, <Picture src size/>, <Break/>
//   TextField   placeholder  text  fontsize  textcolor  maxlength  numeric  backsrc
//   CheckBox    box  mark  pressed  disabledbox  selected
//   Slider      bar  progress  ball  pressedball  percent
//   LoadingBar  src  percent  from="left|right"
//   ScrollView  direction="none|vertical|horizontal|both"  inner="w h"  bounce  scrollbar; and all of Panel
//   ListView    the same, but margin in place of inner; its children are its items
//   PageView    swipe; and all of Panel; its children are its pages
//   WebView     nothing: what it opens is not for a file to say
//   Particles   src
//   Skeleton    src
#pragma once

#include <stdexcept>

#include "stage/widget.h"

namespace tableclient::stage {

// Called for each widget that names a callback, in the order of the file. Returns what a click on the widget
// does, or nothing. Check boxes, sliders and text fields call that when they change, scroll views when they
// scroll. For the phases of a touch the provider sets the widget's onTouch itself, and may return nothing.
using CallbackProvider =
    std::function<Widget::ClickHandler(std::string_view layout, Widget& widget, std::string_view callback)>;

// A built layout. Names are looked up in the living tree, so the widgets of one hung into it are found too.
struct Layout {
  NodePtr root;

  template <class T = Node>
  T* find(std::string_view name) const {
    return root ? root->find<T>(name) : nullptr;
  }
  // For widgets that the layout must have. A missing one is a fault of the file: it throws, naming both.
  template <class T = Node>
  T& get(std::string_view name) const {
    if (T* widget = find<T>(name)) return *widget;
    throw std::runtime_error("layout " + file + " has no such widget: " + std::string(name));
  }
  std::string file = {};
};

// Builds the layout of a dotted module name. One that is missing or damaged is logged, and has no root.
Layout loadLayout(std::string_view module, const CallbackProvider& provider = {});

// Files are read once. After this they are read anew, from where the search paths then lead.
void purgeLayouts();

}  // namespace tableclient::stage
