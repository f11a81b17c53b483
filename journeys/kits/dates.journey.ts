/*
 * Tries the calendar and the date and time dialog in the gallery: which days and times can be
 * chosen, how a choice is reported, and what happens when the dialog is dismissed. The demo pages
 * work with fixed dates in March and April 2027, so the expected texts can be written out in full.
 * Small lookup helpers find a button or option within one calendar or one column, since the same
 * names can occur in several.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

journey(
  'A day and a range are picked within their bounds, in a zone far from UTC',
  async ({ app, page }) => {
    await app.open('/gallery/calendar');
    // A plain string matches part of a name, so the weekday can be left out. The comma after the
    // day keeps "April 2, 2027" from matching April 21.
    const button = (calendar: string, name: string) => page.getByTestId(calendar).getByRole('button', { name });

    for (const name of ['March 8, 2027', 'Saturday, March 13, 2027', 'Previous month']) {
      assert.ok(await button('one-day', name).isDisabled(), name);
    }
    await button('one-day', 'March 31, 2027, Rent due').click();
    // Honolulu is ten hours behind UTC, so a day handled as midnight UTC would show up here as
    // March 30.
    await app.see('Pays on Wednesday, March 31, 2027');

    await button('range', 'March 29, 2027').click();
    await app.see('Now pick your check-out day');
    await button('range', 'Next month').click();
    await button('range', 'April 2, 2027').click();
    await app.see('Mar 29 to Apr 2');
    // Looked at once the range is complete, so the upper bound has to hold then as well.
    for (const name of ['April 21, 2027', 'Next month']) assert.ok(await button('range', name).isDisabled(), name);

    await app.press(/March 29, 2027.*\$\d+/);
    await app.checkScreen('custom day cells');
  },
  { phone: { timezoneId: 'Pacific/Honolulu' } },
);

journey('The date and time dialog keeps to its bounds and changes nothing when dismissed', async ({ app, page }) => {
  await app.open('/gallery/date-time');
  const dialog = page.getByRole('dialog');
  // Names must match exactly, because "1" would otherwise find 10, 11 and 12 too.
  const option = (column: string, name: string) =>
    dialog.getByRole('radiogroup', { name: column }).getByRole('radio', { name, exact: true });

  await app.press('Pickup time');
  await option('AM or PM', 'PM').click();
  // Escape leaves without saving, so the pickup must still read 7:30 AM although PM was chosen.
  await page.keyboard.press('Escape');
  await dialog.waitFor({ state: 'hidden' });
  await app.see(/Pickup: Mar 12, 2027, 7:30\sAM/);

  await app.press('Date and time');
  assert.ok(await option('AM or PM', 'AM').isChecked(), 'the dismissed choice is forgotten');
  // The first day starts at 9:20, so 7:30 moves to the next step after that.
  await dialog.getByRole('button', { name: 'March 9, 2027' }).click();
  assert.ok(await option('Hour', '9').isChecked());
  // 9:15 falls before the 9:20 start and is closed, while 9:45 falls after it and can be chosen.
  assert.ok(await option('Minute', '15').isDisabled());
  await option('Minute', '45').click();
  await app.checkScreen('the date and time dialog');
  await app.press('Done');
  await app.see(/Pickup: Mar 9, 2027, 9:45\sAM/);
});
