/** Markup that came from the `html` tag. The private field keeps a plain string or object from passing as one. */
class Html {
  constructor(private readonly markup: string) {}

  toString() {
    return this.markup;
  }
}

export type { Html };

type Insertion = Html | string | number | false | null | undefined | readonly Insertion[];

function render(value: Insertion): string {
  if (value instanceof Html) return value.toString();
  if (Array.isArray(value)) return value.map(render).join('');
  if (value === false || value === null || value === undefined) return '';
  return String(value).replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** Builds markup in which every inserted text is escaped. Nested `html` and lists of it go in as they are. */
export const html = (texts: TemplateStringsArray, ...values: Insertion[]): Html =>
  new Html(texts.map((text, index) => text + render(values[index])).join(''));
