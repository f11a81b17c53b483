type TemplateValue = string | number | boolean | null | undefined;

/** Fills every `${name}` in a text of the content service. */
export function replaceTemplateVariable(text: string | null | undefined, name: string, value: TemplateValue): string {
  // Not replaceAll, which would read a value such as "$&" as a pattern.
  return (text ?? '').split(`\${${name}}`).join(String(value));
}

/** Applies the variables in order, so a value may hold a later variable's placeholder. Unknown placeholders stay. */
export function replaceTemplateVariables(
  template: string | null | undefined,
  variables: Readonly<Record<string, TemplateValue>>,
): string | null {
  if (!template) return null;
  return Object.entries(variables).reduce(
    (text, [name, value]) => replaceTemplateVariable(text, name, value),
    template,
  );
}
