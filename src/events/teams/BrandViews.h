#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "events/teams/BrandRecords.h"
#include "events/teams/NBrandEmblem.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "ui/dialogs/NPageBase.h"

class CollectionControl;
class InputField;
class NCommonMessageDialog;
class NPortrait;
class NumberControlWithText;
class TabControl;
class Text;

// What the dialogs of teams share.

// The name of a player, golden for holders of the season pass, and his picture.
class BrandMemberFace : public NComponentBase {
    DESCRIBED(BrandMemberFace, NComponentBase)

public:
    void Show(const NBrandMemberInfoSimple& member);  // the player himself as he is now

private:
    Ref<NPortrait> portrait;
    Ref<Text> txtName, txtNameGold;
};

// A dialog with a page for each tab.
class BrandTabDialog : public NGameDialogBase {
    DESCRIBED(BrandTabDialog, NGameDialogBase)

protected:
    void SelectTab(int index);
    Ref<NPageBase> CurrentPage;

private:
    Ref<TabControl> Tabs;
    std::vector<Ref<NPageBase>> pages;
    void OnSelectChanged(int index);
};

namespace BrandInput {

// A field takes no emoji and only so many characters.
void Limit(InputField& input, int length, std::function<void(const std::string&)> onChanged = {});
void OfferLevels(NumberControlWithText& stepper);  // that a leader may ask of new members
std::vector<std::string> JoinStates();             // for a picker: NBrandInfo::AllowJoin is one more than their index
bool IsAllowed(std::string_view description);      // it may be empty
bool IsOffline();                                  // and then the player is told
// Whether that member, the player himself or another, shall leave. The question stays until the servers have answered.
Ref<NCommonMessageDialog> AskToLeave(const std::string& userId, const char* title);

}  // namespace BrandInput
