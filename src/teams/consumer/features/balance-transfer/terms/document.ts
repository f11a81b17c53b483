import { html } from '@platform/pdf/html';
import { parseMarkdownBold, type TermsRow, type TermsSheetContent } from './content';

const withFootnotes = (text = '') =>
  text.split(/\{\{([^}]+)\}\}/).map((piece, index) => (index % 2 === 0 ? piece : html`<sup>${piece}</sup>`));

const subtitleOf = (subtitle: string) =>
  parseMarkdownBold(subtitle).map(({ text, bold }) =>
    bold ? html`<span class="sheet-subtitle-bold">${withFootnotes(text)}</span>` : withFootnotes(text),
  );

function rowOf({ label, value, subtitle, valueVariant, sectionTitle }: TermsRow) {
  const valueClass = valueVariant === 'paragraph' ? 'info-value-paragraph' : 'info-value-heading';
  const parts = [
    value && html`<span class="${valueClass}">${withFootnotes(value)}</span>`,
    value && subtitle && ' ',
    subtitle && html`<span class="info-subtitle">${subtitleOf(subtitle)}</span>`,
  ];
  return html`${sectionTitle && html`<tr><td colspan="2" class="info-card-header">${withFootnotes(sectionTitle)}</td></tr>`}
<tr><td class="info-label">${withFootnotes(label)}</td><td class="info-value"><span class="info-value-inline">${parts}</span></td></tr>`;
}

export const generateTermsSheetHTML = ({
  sheetTitle,
  sheetSubtitle,
  title,
  infoRows,
  disclosures,
}: TermsSheetContent) =>
  html`<style>
  h1 { margin: 0; font-size: 26px }
  h2 { margin: 24px 0 12px; font-size: 17px }
  h3 { margin: 20px 0 0; font-size: 14px }
  p { margin: 4px 0; color: #5c616c }
  td { padding: 12px; vertical-align: top; border-bottom: 1px solid #ddd8cc }
  .info-card-header { background: #15181f; color: #fff; font-weight: bold }
  .info-label { width: 160px; color: #5c616c }
  .info-value-heading { font-size: 17px; font-weight: bold }
  .info-value-paragraph, .info-subtitle { color: #5c616c }
  .sheet-subtitle-bold { font-weight: bold; color: #15181f }
</style>
<h1>${sheetTitle}</h1><p>${withFootnotes(sheetSubtitle)}</p><h2>${withFootnotes(title)}</h2>
<table>${infoRows.map(rowOf)}</table>
${disclosures.map(({ title: heading, body }) => html`${heading && html`<h3>${withFootnotes(heading)}</h3>`}<p>${withFootnotes(body)}</p>`)}`;
