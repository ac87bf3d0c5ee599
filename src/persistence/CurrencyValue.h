#pragma once

// The balance of a currency that the backend keeps, with the changes that it has not heard of yet.
struct CurrencyValue
{
    explicit CurrencyValue(int balance = 0) : m_value(balance) {}

    int Value() const { return m_value; }
    void SetValue(int balance) // a change for the backend
    {
        m_difference += balance - m_value;
        m_value = balance;
    }
    void SetNewValue(int balance) { m_value = balance; } // a change that the backend knows
    void SetLoaded(int balance)
    {
        m_value = balance;
        m_difference = 0;
    }
    // The backend's balance while a difference still waits: nothing that was earned gets lost.
    void SetReported(int balance) { m_value = balance + m_difference; }

    int Difference() const { return m_difference; }
    void Saving() // the difference is on its way
    {
        m_lastDifference = m_difference;
        m_difference = 0;
    }
    void Failed() // it has to go again
    {
        m_difference += m_lastDifference;
        m_lastDifference = 0;
    }

private:
    int m_value;
    int m_difference = 0;
    int m_lastDifference = 0;
};
