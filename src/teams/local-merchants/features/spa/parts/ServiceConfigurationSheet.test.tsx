import type { SpaService } from '@core/features/spa/types';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { fireEvent, render, screen } from '@testing-library/react';
import { ServiceConfigurationSheet } from './ServiceConfigurationSheet';

const massage: SpaService = {
  id: 11,
  name: 'Massage',
  description: '',
  category: 'Massage',
  minutes: 50,
  price: 165,
  taxRate: 0.045,
  enhancements: [{ id: 901, name: 'Hot stones', price: 25 }],
};

function Treatment() {
  const sheet = useZelkSheet();
  return (
    <>
      <button type="button" onClick={() => sheet.open()}>
        Open
      </button>
      <ServiceConfigurationSheet sheet={sheet} service={massage} isComplimentary onAdd={() => {}} />
    </>
  );
}

test('a complimentary treatment is free of tax too, until something extra is added', async () => {
  render(<Treatment />);
  fireEvent.click(screen.getByText('Open'));
  await screen.findByText('50 min');
  fireEvent.click(screen.getByRole('switch', { name: /Hot stones/ }));
  await screen.findByText('50 min, plus tax');
});
