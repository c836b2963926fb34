// What no screen of the game uses so far: skeleton viewers, elements that grow in steps, and the list that recycles its rows.
#include "tools/gallery/Gallery.h"

#include "base/Text.h"
#include "engine/drawing/Text.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "presentation/SkeletonViewers.h"
#include "ui/widgets/ScrollViewController.h"
#include "ui/widgets/ShowRectTransform.h"

#include <numeric>

namespace
{
// Rows are reused for other numbers while the list scrolls, so everything that depends on the
// number has to be set here.
struct CountingRow : ScrollViewCell<int>
{
    void UpdateContent(const int& number) override { Owner()->GetBelow<Text>()->SetText(Format("Row {0}", number)); }
};

struct CountingList : ScrollViewController<int>
{
    // Uneven heights put the list's arithmetic to the test: indices 0, 5 and 10 are tall, which
    // are the rows that read 1, 6 and 11.
    float CellHeightAtIndex(int index) const override { return index % 5 == 0 ? 160 : 100; }
};
COMPONENTS(CountingRow, CountingList)

constexpr const char* Page = R"(<Node anchor="fill">
  <Node name="Figure" is="Skeleton, PlayUISkeleton" data="Skeletons/{0}" anchor="top" at="0 -80" size="400 400">
    <mBone_Find1 mBone="Marker" mBoneName="head"/>
    <Image name="Marker" sprite="shapes/knob" size="30 30"/>
  </Node>
  <Node name="Steps" is="ShowRectTransform" at="0 270" size="900 220">
    <StepFirst ArrTrans="Across" isXScale="true" Time="0.4"/>
    <StepMiddle ArrTrans="Up" isYScale="true" Time="0.4"/>
    <StepEnd ArrTrans="Both" isXScale="true" isYScale="true" Time="0.4" ease="BackEaseOut"/>
    <Image name="Across" sprite="shapes/card-magic" anchor="left" size="260 220"/>
    <Image name="Up" sprite="shapes/card-rare" size="260 220"/>
    <Image name="Both" sprite="shapes/card-epic" anchor="right" size="260 220"/>
  </Node>
  <Button name="Next" sprite="shapes/gauge" at="0 60" size="700 110"><Text look="light" text="Next animation, and grow again"/>
    </Button>
  <Scroll name="List" is="CountingList" isClip="true" cellBase="Content/Row" anchor="bottom" at="0 40" size="900 860">
    <Node name="Content">
      <Image name="Row" is="CountingRow" sprite="shapes/gauge" anchor="top" size="900 100"><Text look="light"/></Image>
    </Node>
  </Scroll>
</Node>)";

void ShowSpares(const std::string& figure)
{
    ShowWorld(9.6f, {0.45f, 0.4f, 0.6f, 1});
    // The skeleton's name goes into the {0} of the markup; any other brace pair added there would
    // be read by Format too.
    SceneObject* shown = Templates::Build(Format(Page, figure.empty() ? "bram" : figure), "spares", GalleryCanvas());
    // Hides the three pictures before it plays the steps, so that each call grows them from the
    // start. The pointer is captured by value because the button's handler keeps a copy of this
    // lambda after the function has returned.
    const auto grow = [steps = shown->GetBelow<ShowRectTransform>()] {
        steps->Hide();
        steps->Play({});
    };
    grow();
    // Takes a button by type alone, which works as long as "Next" is the only one in the markup.
    // Each click moves the figure on and grows the steps again.
    shown->GetBelow<Button>()->clicked.Add([grow] {
        PlayUISkeletonManager::Instance().PlayNext();
        grow();
    });

    auto& list = *shown->GetBelow<CountingList>();
    // Ten thousand entries show that the list gets by with few rows: the markup has a single one,
    // named by cellBase as the pattern for the others. The data must be complete before
    // UpdateContents is called.
    list.tableData.resize(10'000);
    // Counts from 1, so index 0 reads "Row 1".
    std::iota(list.tableData.begin(), list.tableData.end(), 1);
    list.UpdateContents();
}

const GalleryPage page("spares", "a skeleton viewer, steps that grow and a recycling list; WHICH: the skeleton", ShowSpares);
}
