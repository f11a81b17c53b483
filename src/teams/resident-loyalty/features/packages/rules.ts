import type { ResidentPackage } from '@core/features/resident-services/types';
import { formatDate } from '@core/services/time/date-pattern';

export const isWaiting = ({ status }: ResidentPackage) =>
  ['REGISTERING', 'PENDING_DATA_VERIFICATION', 'AVAILABLE'].includes(status);

export const UNKNOWN = '—';

const formatOrDash = (time: string | undefined, pattern: string) =>
  time && !Number.isNaN(Date.parse(time)) ? formatDate(new Date(time), pattern) : UNKNOWN;

export function groupPackagesByDate(packages: ResidentPackage[]) {
  const days = new Map<string, ResidentPackage[]>();
  for (const parcel of packages) {
    const day = formatOrDash(parcel.availableTime ?? parcel.createTime, 'YYYY-MM-DD');
    days.set(day, [...(days.get(day) ?? []), parcel]);
  }
  return [...days]
    .sort(([one], [other]) => other.localeCompare(one))
    .map(([date, ofDay]) => ({
      date,
      displayDate: date === UNKNOWN ? 'Date unknown' : formatOrDash(`${date}T12:00:00`, 'MMM D, YYYY'),
      packages: ofDay,
    }));
}

export const toPackageDetails = (parcel: ResidentPackage) => ({
  carrier: parcel.trackingCarrier ?? parcel.sender?.companyName ?? 'Unknown',
  trackingNumber: parcel.trackingNumber ?? UNKNOWN,
  trackingCarrier: parcel.trackingCarrier ?? null,
  sender: parcel.sender?.name ?? parcel.sender?.companyName ?? null,
  imageUrl: parcel.imageUrl ?? null,
  scannedOn: formatOrDash(parcel.availableTime, 'MMM D, YYYY [at] h:mm A'),
  scannedBy: parcel.enteredByName ?? UNKNOWN,
  pickUpLocation: parcel.pickupLocation ?? UNKNOWN,
  pickedUpOn: formatOrDash(parcel.pickedUpTime, 'MMM D, YYYY'),
  pickedUpBy: parcel.pickedUpByName ?? UNKNOWN,
  status: isWaiting(parcel) ? 'open' : 'closed',
});
export type PackageDetails = ReturnType<typeof toPackageDetails>;
