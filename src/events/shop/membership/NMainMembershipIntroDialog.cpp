/*
 * Offers the membership to a player at a moment when it would help, with one look for a lack of
 * energy and one for the sign-in calendar. Init has to follow the push, since it picks banner and
 * title and keeps the scenario that the click passes on later. The click only sends an event:
 * NMemberShipLogic opens the pay dialog, and this one leaves once that has appeared.
 */
#include "events/shop/membership/NMainMembershipIntroDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainMembershipIntroDialog) {
    FIELD(Introduction);
    FIELD(ButtonText);
    FIELD(InsufficientEnergyBanner);
    FIELD(MonthlySignInBanner);
    FIELD(MembershipReward);
    FIELD(BoosterContainer);
    HANDLER(OnClickDetail);
}

static void OpenSample(const char* name, MembershipIntroScenario scenario) {
    NUIManager::Instance()->PushDialog<NMainMembershipIntroDialog>(name)->Init(scenario);
}
SAMPLE(Main_Membership_Intro_Dialog) { OpenSample(name, MembershipIntroScenario::FromInsufficientEnergy); }
SAMPLE(Main_Membership_Intro_Dialog, calendar) { OpenSample(name, MembershipIntroScenario::FromMonthlySignIn); }

void NMainMembershipIntroDialog::Init(MembershipIntroScenario scenario) {
    _scenario = scenario;
    const bool isAboutEnergy = scenario == MembershipIntroScenario::FromInsufficientEnergy;
    InsufficientEnergyBanner->SetActive(isAboutEnergy);
    MonthlySignInBanner->SetActive(!isAboutEnergy);
    NLocalizeLabel::SetText(Introduction, isAboutEnergy ? "TID_CODE_MEMBERSHIP_INFINITE_INTRO_TITLE"
                                                        : "TID_CODE_MEMBERSHIP_RE_SIGHED_TITLE");
    const auto card = NMemberShipLogic::Card();
    // Without a card row, or after an earlier purchase, the present stays hidden and ButtonText is
    // not touched. For a new player with FreeDays at 3, the button text gets the 3 filled in.
    const bool isNew = card && !NMemberShipLogic::WasMember();
    MembershipReward->SetActive(isNew);
    if (!isNew) return;
    NLocalizeLabel::SetText(ButtonText, "TID_CODE_MEMBERSHIP_FREE_BUTTON", card->FreeDays);
    BoosterContainer->Show(NMemberShipLogic::FirstReward());
}

// The calendar makes way, too.
void NMainMembershipIntroDialog::OnClickDetail() {
    // The flag is read and cleared in one step, so a second tap sends no second event.
    if (!std::exchange(_clickable, false)) return;
    Send(OpenMemberShipBuyDialog::Create(_scenario, Bind(this, [this] {
                                             // Runs from the AppearEvent of the pay dialog, not at
                                             // the click. The calendar is open only on some of the
                                             // ways here, so it may not be found.
                                             const auto calendar =
                                                 NUIManager::Instance()->FindDialogByName("Main_Monthly_Login_Dialog");
                                             if (calendar) calendar->OnClose();
                                             CloseDialog();
                                         })));
}
