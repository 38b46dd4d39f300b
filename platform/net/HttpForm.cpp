/*
 * Writes form fields as names and values joined by '=' and '&', and reads them back by splitting
 * first and decoding each piece afterwards, so that an escaped separator stays part of its text.
 */
#include "platform/net/HttpForm.h"

#include "platform/net/Url.h"

#include <charconv>

namespace platform
{
namespace
{
std::string Encode(std::string_view text)
{
    std::string encoded = Url::Escape(text, "-_.* ");
    // Escape is told to leave spaces alone, so that they can become '+' here.
    std::ranges::replace(encoded, ' ', '+');
    return encoded;
}

std::string Decode(std::string_view text)
{
    std::string decoded;
    for (size_t i = 0; i < text.size(); ++i)
    {
        unsigned char byte = 0;
        const char* digits = text.data() + i + 1;
        // Needs two hex digits: "%41" becomes 'A', while "%4" and "%zz" stay as they are.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2)
        {
            decoded += static_cast<char>(byte);
            i += 2;
        }
        else
            decoded += text[i] == '+' ? ' ' : text[i];
    }
    return decoded;
}
}

std::string EncodeForm(const HttpForm& form)
{
    std::string text;
    for (const auto& [name, value] : form)
    {
        if (!text.empty())
            text += '&';
        text += Encode(name) + '=' + Encode(value);
    }
    return text;
}

HttpForm DecodeForm(std::string_view text)
{
    HttpForm form;
    while (!text.empty())
    {
        const std::string_view field = text.substr(0, text.find('&'));
        // Takes the '&' along too; the last field has none, hence the limit.
        text.remove_prefix(std::min(field.size() + 1, text.size()));
        // Splits at the first '=': "a=b=c" gives "a" and "b=c". A bare "a" gets an empty value.
        const size_t equals = std::min(field.find('='), field.size());
        const size_t value = std::min(equals + 1, field.size());
        form.emplace_back(Decode(field.substr(0, equals)), Decode(field.substr(value)));
    }
    return form;
}

const std::string* FindField(const HttpForm& form, std::string_view name)
{
    const auto field = std::ranges::find(form, name, &HttpForm::value_type::first);
    return field == form.end() ? nullptr : &field->second;
}
}
