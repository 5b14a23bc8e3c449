#include "lib/format.h"

#include <cmath>

std::string Value::Text() const {
  if (auto* text = std::get_if<std::string>(&value)) return *text;
  if (auto* whole = std::get_if<std::int64_t>(&value)) return std::to_string(*whole);
  return NumberText(std::get<double>(value));
}

double Value::Number() const {
  if (auto* text = std::get_if<std::string>(&value)) return TextNumber(*text).value_or(0);
  if (auto* whole = std::get_if<std::int64_t>(&value)) return static_cast<double>(*whole);
  return std::get<double>(value);
}

namespace {

constexpr int kWidest = 64;  // a longer field in a server's text is a mistake, not a wish

/// The form after a "%": flags, width, precision, kind.
struct Form {
  bool left = false, zero = false, plus = false;
  int width = 0, precision = -1;
  char kind = 0;
  std::size_t length = 0;
};

Form ReadForm(std::string_view text) {
  Form form;
  std::size_t i = 0;
  for (; i < text.size() && std::string_view("-0+ #").find(text[i]) != std::string_view::npos; ++i) {
    form.left |= text[i] == '-';
    form.zero |= text[i] == '0';
    form.plus |= text[i] == '+';
  }
  auto number = [&] {
    int value = 0;
    for (; i < text.size() && text[i] >= '0' && text[i] <= '9'; ++i)
      value = std::min(value * 10 + text[i] - '0', 9999);
    return value;
  };
  form.width = std::min(number(), kWidest);
  if (i < text.size() && text[i] == '.') ++i, form.precision = std::min(number(), 15);
  if (i < text.size() && std::string_view("sdiufgxX%").find(text[i]) != std::string_view::npos)
    form.kind = text[i++];
  form.length = i;
  return form;
}

std::string Fill(const Form& form, const Value& value) {
  std::string text;
  if (form.kind == 's') {
    text = value.Text();
  } else if (value.IsText() && !TextNumber(value.Text())) {
    text = value.Text();  // a name where a number was expected is still worth reading
  } else if (form.kind == 'f' || form.kind == 'g') {
    char buffer[400];
    int length = std::snprintf(buffer, sizeof buffer, form.kind == 'f' ? "%.*f" : "%.*g",
                               form.precision < 0 ? 6 : form.precision, value.Number());
    text.assign(buffer, std::min<std::size_t>(length, sizeof buffer - 1));
  } else {
    double number = std::trunc(value.Number());
    text = std::abs(number) < 9e15 ? NumberText(number) : value.Text();
    if (text == "-0") text = "0";
  }
  if (form.plus && !text.starts_with('-')) text.insert(0, 1, '+');
  if (auto width = static_cast<std::size_t>(form.width); text.size() < width) {
    if (form.left) text.append(width - text.size(), ' ');
    else text.insert(0, width - text.size(), form.zero && form.kind != 's' ? '0' : ' ');
  }
  return text;
}

}  // namespace

std::string FormatValues(std::string_view text, std::span<const Value> values) {
  std::string out;
  out.reserve(text.size() + 16 * values.size());
  std::size_t next = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '%') {
      Form form = ReadForm(text.substr(i + 1));
      if (form.kind == '%') {
        out += '%';
      } else if (form.kind && next < values.size()) {
        out += Fill(form, values[next++]);
      } else {
        out += '%';
        continue;
      }
      i += form.length;
    } else if (text[i] == '{') {
      std::size_t end = text.find('}', i);
      std::optional<double> number;
      if (end != text.npos && end - i <= 3) number = TextNumber(text.substr(i + 1, end - i - 1));
      if (number && *number >= 0 && *number < static_cast<double>(values.size())) {
        out += values[static_cast<std::size_t>(*number)].Text();
        i = end;
      } else {
        out += '{';
      }
    } else {
      out += text[i];
    }
  }
  return out;
}
