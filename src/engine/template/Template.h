#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

// Screens are markup. The file "Dialogs/Main_Settings_Dialog.xml" is the template of that path:
//
//     <NMainSettingsDialog style="window">
//       <Text field="title" style="title" text="Settings" anchor="top" at="0,-40"/>
//       <Slider id="volume" field="volumeSlider" size="400,60"/>
//       <Button name="close" style="close" click="OnClose"> <with.ClipPlayer defaultClip="open"/> </Button>
//     </NMainSettingsDialog>
//
// - A tag is a component class; it makes a child object with that component. <Object> has none, <with.X>
//   adds X to the object of the element around it. Other tags are pieces (below).
// - Attributes are the component's described fields. A lower-case child tag fills a record or a list:
//   <introList><item target="#play" text="..."/></introList>.
// - field="name" puts the element into that field of the nearest component above that has one. "#id" refers
//   to an element by its id. A field for a Text also takes a button or chip: it gets the text on it.
// - Of the object itself: name, active, layer, at="x,y", size="w,h", anchor="top left" (with the pivot),
//   anchors="x,y,x,y", pivot="x,y", fill="left,bottom,right,top" (stretched, insets), scale, angle.
// - style="title big" takes over the attributes of <style name="title" ...> from Styles/*.xml, later ones
//   first, the element's own before all.
// - A piece is a template used as a tag: Pieces/Window.xml is <Window title="..."/>. In a piece "{title}"
//   stands for the attribute, with the default that <piece title="..."> gives, and <slot/> for the children.
class Template {
public:
    // A new object under the parent, named like the file with "(Clone)" behind it. It is built inactive, gets
    // all its fields, and wakes before this returns. None, and a log line, when there is no such template.
    static Ref<SceneObject> Instantiate(std::string_view path, SceneObject* parent = nullptr);
    // The same below a parent that depends on what was built: it may read all fields, but nothing has woken yet.
    static Ref<SceneObject> Instantiate(std::string_view path,
                                        const std::function<SceneObject*(SceneObject& built)>& findParent);
    static bool Exists(std::string_view path);

    // A copy of a live subtree under the parent: described fields are copied, references inside it point to
    // the copies, everything else starts afresh. That of a hidden object is hidden too.
    static SceneObject& Copy(SceneObject& source, SceneObject* parent);

    // What is wrong with a template: unknown names, bad values, references that nothing fills.
    static std::vector<std::string> Check(std::string_view path);

    static void ForgetAll();  // files are read anew
};
