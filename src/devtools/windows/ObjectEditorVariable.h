#pragma once
#include "devtools/windows/ObjectEditorRows.h"
#include "engine/time/DateTime.h"

#include <memory>
#include <string>
#include <vector>

struct Field;
struct InteractiveObjectSave;

// One member of a record in the object editor: kept as text, edited by a control that suits its kind.
class ObjectEditorVariable
{
public:
    virtual ~ObjectEditorVariable() = default;
    // For the member that the row names; the identifier for an empty row.
    static std::unique_ptr<ObjectEditorVariable> Create(const ObjectEditorRow& row, const InteractiveObjectSave& record);

    const std::string& GetString() const { return m_stringValue; }
    int GetInteger() const;
    float GetFloat() const;
    DateTime GetDateTime() const;
    bool GetBool() const;
    std::string_view GetKey() const { return m_row.word; }
    void SetInput(const std::string& value);
    void WriteTo(InteractiveObjectSave& record) const;

    // True when the developer has changed the value.
    virtual bool Draw();

protected:
    virtual void SetChanged(const std::string& /*value*/) {}
    std::string Label() const { return std::string(m_row.label) + ":"; }

    std::string m_stringValue;

private:
    ObjectEditorRow m_row;
    const Field* m_field = nullptr; // none for the identifier
};

class ObjectEditorBoolVariable final : public ObjectEditorVariable
{
public:
    bool Draw() override;
};

// Seven numbers. While they are no date, the value stays the last that was one.
class ObjectEditorDateVariable final : public ObjectEditorVariable
{
public:
    bool Draw() override;
    void SetNow();

protected:
    void SetChanged(const std::string& value) override;

private:
    void Show(DateTime date);
    bool HandleChanged();
    std::string m_parts[7];
};

class ObjectEditorStateVariable final : public ObjectEditorVariable
{
public:
    void SetupStates(std::string_view states);
    bool Draw() override;

private:
    std::vector<std::string> m_states; // "N/A", the last, stands for -1
};
