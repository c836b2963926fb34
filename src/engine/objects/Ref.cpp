#include "engine/objects/Ref.h"

#include <vector>

namespace
{
// One place for each object that lives. The generation counts how many have had the place before.
struct Place
{
    Object* object = nullptr;
    uint32_t generation = 0;
};
std::vector<Place> places;
std::vector<uint32_t> freePlaces;
}

Object::Object()
{
    if (places.empty()) places.emplace_back(); // id 0 means none
    if (freePlaces.empty())
    {
        id_ = uint32_t(places.size());
        places.emplace_back();
    }
    else
    {
        id_ = freePlaces.back();
        freePlaces.pop_back();
    }
    places[id_].object = this;
    generation_ = places[id_].generation;
}

Object::~Object()
{
    Forget();
    freePlaces.push_back(id_);
}

bool Object::Forget()
{
    if (places[id_].object != this || places[id_].generation != generation_) return false;
    places[id_].object = nullptr;
    places[id_].generation++;
    return true;
}

Object* Object::Find(uint32_t id, uint32_t generation)
{
    if (id >= places.size() || places[id].generation != generation) return nullptr;
    return places[id].object;
}
