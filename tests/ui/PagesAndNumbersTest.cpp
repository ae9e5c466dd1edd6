/*
 * Tests the splitting of a list into pages, a number stepped within bounds, and a row of dots for
 * pages. The two widgets are made from small templates, whose folder and file must exist before
 * Instantiate.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/widgets/DataPager.h"
#include "ui/widgets/NPageIndicator.h"
#include "ui/widgets/NumberControlBase.h"

TEST(DataPager, HasNoEmptyPages) {
    // The count is rounded up: at 5 a page, 10 items fill 2 pages and 11 need 3. A page outside
    // the range is empty, not an error.
    const auto pages = [](int items) { return DataPager<int>{std::vector<int>(items), 5}.PageCount(); };
    EXPECT_EQ(pages(0), 0);
    EXPECT_EQ(pages(10), 2);
    EXPECT_EQ(pages(11), 3);
    const DataPager<int> pager{{1, 2, 3, 4, 5, 6, 7}, 5};
    EXPECT_EQ(pager.GetPageData(1), (std::vector{6, 7}));
    EXPECT_TRUE(pager.GetPageData(2).empty());
    EXPECT_TRUE(pager.GetPageData(-1).empty());
}

namespace {
// Keeps the shown value in a plain string, where a test can read it without a text on the screen.
struct Stepper : NumberControlBase {
    DESCRIBED(Stepper, NumberControlBase)
public:
    std::string text;
    std::string DisplayValue() const override { return text; }
    void SetDisplayValue(const std::string& value) override { text = value; }
};
DESCRIBE(Stepper) {}
}  // namespace

TEST(NumberControl, StaysWithinItsBounds) {
    const AssetFolder assets;
    assets.Write("Stepper.xml", R"(<Stepper> <Button field="AddButton"/> <Button field="MinusButton"/> </Stepper>)");
    const auto object = Template::Instantiate("Stepper");
    auto& stepper = *object->GetComponent<Stepper>();
    auto &more = *object->Find("AddButton")->GetComponent<Button>(),
         &less = *object->Find("MinusButton")->GetComponent<Button>();
    EXPECT_EQ(stepper.text, "1");
    std::vector<int> told;
    stepper.OnValueChanged = [&](int value) { told.push_back(value); };
    // From 2 in steps of 3: minus does nothing at the lower bound, the first plus gives 5, the
    // second would give 8 and is cut to 7, and the third changes nothing and is not told.
    stepper.Init(2, 7, 3);
    less.Click();
    for (int i = 0; i < 3; ++i) more.Click();
    EXPECT_EQ(told, (std::vector{5, 7}));
    EXPECT_FALSE(more.isInteractable);
}

TEST(PageIndicator, HasADotForEachPage) {
    const AssetFolder assets;
    assets.Write("Dots.xml", R"(<NPageIndicator> <Image field="_icon"/> </NPageIndicator>)");
    const auto dots = Template::Instantiate("Dots")->GetComponent<NPageIndicator>();
    // The count falls, rises and falls again, so surplus dots must go as well as new ones come.
    for (const int count : {5, 3, 5, 1}) {
        dots->SetCount(count);
        EXPECT_EQ(dots->sceneObject().GetComponentsInChildren<Image>().size(), static_cast<size_t>(count));
    }
}
