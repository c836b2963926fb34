// The one road by which a product is bought, whichever button it starts from. The server decides and pays out; screens only
// draw what its answers have written.
//
// With money: the server checks that the product is for sale, the store takes the money, the server credits the store's receipt,
// and only then is the purchase finished at the store. One that breaks off in between stays open there, and the next main scene
// takes it to the server again, which credits no receipt twice.
#pragma once

#include <functional>
#include <memory>

struct ShopProduct;

namespace Purchase
{
struct Outcomes // neither is called when the player cancels, or when the main scene has gone
{
    std::function<void()> bought{};
    std::function<void()> refused{}; // before any money was taken; the product's count may have changed
    bool isRefusalCounted = true;    // statistics hear of a receipt that the server does not accept
};

void WithCash(std::shared_ptr<ShopProduct> product, Outcomes outcomes); // nothing happens while another is under way
void WithDiamonds(std::shared_ptr<ShopProduct> product, std::function<void()> bought); // asks the player first

// What some countries want said beside what is sold for a period.
bool IsSubscriptionNoticeDue();
void OpenSubscriptionTerms();
}
