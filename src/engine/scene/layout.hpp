#pragma once
#include "engine/scene/object.hpp"
#include <functional>
#include <string>

// Layout files (NAME.xml in any folder of assets/layouts) say where things are and how they look. A scene's root has
// the size 1280 x 720, the part that every screen shows; wider or higher screens show more, and "dock" says what moves.
//
//   <scene>
//     <style name="title" face="serif-display" font="36" color="FFD25E"/>      attributes to take over: style="title"
//     <sprite name="back" sprite="bg-hub" dock="cover"/>
//     <object name="login" class="PANEL_Login" panel="100" speed="5"> ... </object>
//     <include file="own-box" name="me" place="24 22" game="01"/>               that file's root, with these attributes;
//                                                                               "{game}" in that file becomes "01"; at another size
//                                                                             than its own its docks hold to the new edges
//     <include file="page-*"/>                                                  all files whose names begin so
//     <template name="row"> <sprite .../> </template>                           built only when code clones it
//     <art sprites="card-1 rank-1"/>                                            what code will show: loaded ahead of time
//     <clip .../>                                                               see clip.hpp
//   </scene>
//
// Every element
//   name                what code and scripts find it by
//   class               components, several divided by blanks; attributes that the engine doesn't know are theirs
//   place="x y w h"     rectangle, from the upper left corner of the parent's one, y down; or "x y" with its own size
//   mid="x y w"         or its middle in the same coordinates, and its width, if not its own; the height follows
//   at="x y"            or the position relative to the parent's, y up
//   size, pivot, angle, scale, color="RRGGBB", alpha, depth, active="0", drawn="0"
//   whole="1"           fades with all below it as one picture: cards that overlap don't shine through each other
//   dock                left right top bottom: keeps its distance to that edge; fill-x fill-y fill: to both edges;
//                       cover: grows in its proportions until the parent is covered
//   panel="depth", order, clip="1"    makes it a panel (Panel_); the depth adds to that of the panel above
//   touch="1" or "w h", tag, drags    a touch area; also a wall, for what lies below
// sprite   sprite, fill, from="left right top bottom round", flip, add, thick
// label    text, font, face="sans serif serif-display sans-display", bold, italic, align="left middle right",
//          valign="top middle bottom", lines, shrink, wrap="0", shadow, codes="0", gap. Without a size it is as large as
//          its text, and place="x y" is its left, middle or right end, as align says.
// picture  disc="1" cuts to a circle
// button   sprite="button-gold" and its states, text, font, icon. Its children "label" and "icon" can be given instead.
//          enter="1": that key presses it, unless something covers it or an input has its own use for the key
// toggle   on="sprite" off="sprite" value="1"
// Both click when tapped, unless their action makes a sound of its own: sound="click", "" for none.
// input    text, hint, limit, secret="1", kind="text number email", font, wrap, inset="left right", sprite="input" and its
//          states. Tab goes from one to the next in the tree's order.
//
// Texts that start with "$" are names of the text table: text="$T_LOGIN".

std::unique_ptr<Object> build_layout(const std::string &file); // throws LayoutError naming file and path

// Has the art loaded, over the next frames, that this layout names, with its includes, templates and clips.
void want_art_of(const std::string &file);

// Turns "$T_LOGIN" into words; whoever knows the texts installs it at start.
extern std::function<std::string(std::string_view name)> layout_text;
std::string layout_words(const char *attribute); // with that done, and "\\n" made a new line

// A kind of elements; it stands in its source file and registers itself.
class Attributes;
struct ElementKind {
    using Step = std::function<void(Object &, const Attributes &)>;
    ElementKind(const char *name, Step make, Step finish = {}); // finish: when size and place are known
    ElementKind(const ElementKind &) = delete;
    const Step make, finish;
};
