import { render } from '@testing-library/react';
import { useState } from 'react';
import { type FormStateReport, isTouched, useFormStateWatcher } from './form-state';

test.each([
  [{ name: true }, true],
  [{}, false],
  [{ name: false }, false],
  [{ place: { lat: true } }, false],
  [undefined, false],
  ['name', false],
])('isTouched(%j) is %s', (touched, expected) => expect(isTouched(touched)).toBe(expected));

const STATE = { isValid: true, isSubmitting: false, dirty: false, touched: {}, errors: {}, values: { name: 'Ada' } };

const reports: FormStateReport[] = [];

function Section({ onChange }: { onChange: (report: FormStateReport) => void }) {
  useFormStateWatcher({ ...STATE, values: { ...STATE.values } }, onChange);
  return null;
}

function Form() {
  const [kept, setKept] = useState<FormStateReport>();
  return (
    <Section
      onChange={(report) => {
        reports.push(report, ...(kept ? [kept] : []));
        setKept(report);
      }}
    />
  );
}

test('a parent that keeps the reports and passes a new callback each time does not loop', () => {
  render(<Form />);
  expect(reports[0]).toEqual(STATE);
  expect(reports.length).toBeLessThan(6);
});
