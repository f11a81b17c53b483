import { groupPackagesByDate, toPackageDetails } from './rules';

const parcel = (id: string, createTime: string, more = {}) => ({ id, status: 'AVAILABLE', createTime, ...more });

test('packages are grouped by the local day they arrived, newest day first', () => {
  const groups = groupPackagesByDate([
    parcel('a', '2027-06-03T23:30:00'),
    parcel('b', '2027-06-01T12:00:00', { availableTime: '2027-06-05T00:30:00' }),
    parcel('c', '2027-06-03T00:30:00'),
    parcel('d', 'soon'),
  ]);
  expect(groups.map(({ displayDate, packages }) => [displayDate, packages.map(({ id }) => id).join()])).toEqual([
    ['Jun 5, 2027', 'b'],
    ['Jun 3, 2027', 'a,c'],
    ['Date unknown', 'd'],
  ]);
});

test('missing and unreadable details fall back', () => {
  const details = toPackageDetails(
    parcel('a', '', { status: 'RETURNED', sender: { companyName: 'Fern' }, pickedUpTime: 'soon' }),
  );
  expect(details).toMatchObject({ carrier: 'Fern', sender: 'Fern', scannedOn: '—', pickedUpOn: '—', status: 'closed' });
});
