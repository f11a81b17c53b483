export interface Unused {
  /** The folder of the feature, kit or component group. */
  group: string;
  name: string;
}

interface Listed extends Unused {
  section: string;
  note: string;
}

const keyOf = ({ group, name }: Unused) => `${group}: ${name}`;
const byGroup = (a: Unused, b: Unused) => a.group.localeCompare(b.group) || a.name.localeCompare(b.name);

function parseList(text: string) {
  const [introduction = '', ...sections] = text.split(/^(?=## )/m);
  const titles: string[] = [];
  const listed: Listed[] = [];
  for (const part of sections) {
    const [section = '', ...lines] = part.split('\n');
    titles.push(section);
    let group = '';
    for (const line of lines) {
      if (line.startsWith('### ')) group = line.slice(4);
      const [, name, note = ''] = /^- `(.+?)`(.*)/.exec(line) ?? [];
      if (name) listed.push({ section, group, name, note });
    }
  }
  return { introduction, titles, listed };
}

function formatSection(title: string, listed: Listed[]): string {
  const lines = listed.toSorted(byGroup).flatMap(({ group, name, note }, at, all) => {
    const line = `- \`${name}\`${note}`;
    return group === all[at - 1]?.group ? [line] : ['', `### ${group}`, '', line];
  });
  return [title, ...lines, ''].join('\n');
}

/**
 * The list without what is no longer unused, and with what moved in its new group. `unlisted` is what only a person can
 * add, because it takes a decision.
 */
export function updateList(list: string, unused: Unused[]): { text: string; outdated: Unused[]; unlisted: Unused[] } {
  const { introduction, titles, listed } = parseList(list);
  const unlisted = new Map(unused.map((entry) => [keyOf(entry), entry]));
  const kept = listed.filter((entry) => unlisted.delete(keyOf(entry)));
  const outdated = listed.filter((entry) => !kept.includes(entry));
  for (const entry of outdated) {
    const moved = [...unlisted.values()].find(({ name }) => name === entry.name);
    if (!moved) continue;
    unlisted.delete(keyOf(moved));
    kept.push({ ...entry, ...moved });
  }
  const sections = titles.map((title) =>
    formatSection(
      title,
      kept.filter(({ section }) => section === title),
    ),
  );
  return { text: [introduction, sections.join('\n')].join(''), outdated, unlisted: [...unlisted.values()] };
}
