#pragma once
#include "services/Engagement.h"

// Tells which advertisement brought a player. By default nobody is told anything.
class Attribution : public Service<Attribution>
{
public:
    static std::unique_ptr<Attribution> MakeDefault();

    virtual void Start(const std::string& playerId) = 0;
    virtual void Event(const std::string& name, const TextParameters& parameters) = 0;
};
