#include <algorithm>
#include <set>

#include "tools/records/Lexer.h"
#include "tools/records/Model.h"

namespace {

class Resolver {
public:
    explicit Resolver(Model& model) : model_(model) {}

    void resolve() {
        for (TableRow& row : model_.rows) {
            for (Column& column : row.columns) measure(column, row);
            refuseOverlaps(row);
            findCounts(row);
            for (const std::string& name : row.key) numberIn(row, name);
            for (const std::string* name : {&row.version, &row.deciding}) {
                if (!name->empty()) numberIn(row, *name);
            }
            refuseTwins(row, row.name);
            for (const std::string& table : row.tables) refuseTwins(row, "Table/" + table);
        }
        for (File& file : model_.files) findUses(file);
    }

private:
    [[noreturn]] void refuse(const TableRow& row, int line, const std::string& message) {
        fail(row.file->path, line, message);
    }

    void measure(Column& column, const TableRow& row) {
        const Field& field = column.field;
        if (field.since != 1 || !field.presence.empty()) {
            refuse(row, field.line, field.name + ": a column is always there");
        }
        if (const Number* number = numberNamed(field.type)) {
            column.width = number->size;
        } else if (field.type == "string") {
            column.width = field.capacity;
        } else {
            const auto part = std::ranges::find(model_.rows, field.type, &TableRow::name);
            if (part == model_.rows.end()) refuse(row, field.line, "nobody declares the part " + field.type);
            if (part->file == row.file && part->line >= row.line) {
                refuse(row, field.line, field.type + " is declared further down");
            }
            column.part = &*part;
            column.width = part->size;
        }
    }

    void refuseOverlaps(const TableRow& row) {
        uint32_t end = 0;
        for (const Column& column : row.columns) {
            const std::string& name = column.field.name;
            if (column.offset < end) {
                refuse(row, column.field.line,
                       name + " begins at " + std::to_string(column.offset) + ", inside the column before it");
            }
            end = column.offset + column.elements * column.width;
            if (end > row.size) {
                refuse(row, column.field.line,
                       name + " ends at " + std::to_string(end) + ", behind the record of " +
                           std::to_string(row.size));
            }
        }
    }

    void findCounts(TableRow& row) {
        for (Column& column : row.columns) {
            if (column.field.count.empty()) continue;
            Field& count = numberIn(row, column.field.count).field;
            count.limit = count.limit ? std::min(count.limit, column.elements) : column.elements;
        }
    }

    Column& numberIn(TableRow& row, const std::string& name) {
        for (Column& column : row.columns) {
            if (column.field.name == name && numberNamed(column.field.type)) return column;
        }
        refuse(row, row.line, row.name + " has no number " + name);
    }

    void refuseTwins(const TableRow& row, const std::string& name) {
        if (!names_.insert(name).second) refuse(row, row.line, name + " is declared twice");
    }

    void findUses(File& file) {
        if (file.rows.empty()) return;
        if (!file.types.empty()) fail(file.path, 0, "holds tables and records, which go to files of their own");
        std::set<const File*> uses;
        for (const TableRow* row : file.rows) {
            for (const Column& column : row->columns) {
                if (column.part) uses.insert(column.part->file);
            }
        }
        uses.erase(&file);
        file.uses.assign(uses.begin(), uses.end());
        std::ranges::sort(file.uses, {}, &File::path);
    }

    Model& model_;
    std::set<std::string> names_;
};

}  // namespace

void resolveTables(Model& model) {
    Resolver(model).resolve();
}
