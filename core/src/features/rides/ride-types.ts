import { originOf } from '@core/services/config/origins';
import { capitalizeAll, spellOutCode } from '@core/services/text/words';
import { type BlacklaneVehicleTypeEnum, LyftRideTypeEnum } from './types';

export interface RideTypeDetails {
  title: string;
  subtitle: string;
  /** Passengers. */
  capacity: number;
  /** A picture of such a car. */
  imageSrc: string;
}

export interface ChauffeuredRideDetails extends RideTypeDetails {
  /** Bags that fit in. */
  luggage: number;
}

const picture = (name: string) => `${originOf('static')}/content/cars/${name}`;

export const LyftCarStandardImage = picture('standard');
export const ZelkCarServiceImage = picture('car-service');
export const BlacklaneBusinessClassImage = picture('business');

const describe = (title: string, subtitle: string, capacity: number, name: string): RideTypeDetails => ({
  title,
  subtitle,
  capacity,
  imageSrc: picture(name),
});

const LYFT_RIDES: Record<LyftRideTypeEnum, RideTypeDetails> = {
  [LyftRideTypeEnum.LYFT]: describe('Standard', 'An everyday ride', 4, 'standard'),
  [LyftRideTypeEnum.LYFT_PRIORITY_PICKUP]: describe('Priority', 'The fastest pickup', 4, 'priority'),
  [LyftRideTypeEnum.LYFT_WAIT_AND_SAVE]: describe('Wait & Save', 'Wait a little, pay less', 4, 'saver'),
  [LyftRideTypeEnum.LYFT_PLUS]: describe('XL', 'Room for up to six', 6, 'xl'),
  [LyftRideTypeEnum.LYFT_PREMIER]: describe('Premier', 'A high-end sedan', 4, 'premier'),
  [LyftRideTypeEnum.LYFT_LUX]: describe('Lux', 'A luxury car', 4, 'lux'),
  [LyftRideTypeEnum.LYFT_LUXSUV]: describe('Lux SUV', 'A luxury SUV for six', 6, 'lux-suv'),
  [LyftRideTypeEnum.LYFT_ASSISTED]: describe('Assisted', 'Help getting in and out', 4, 'assisted'),
  [LyftRideTypeEnum.LYFT_ACCESS]: describe('Access', 'Wheelchair accessible', 4, 'access'),
};

const describeChauffeured = (
  ...[title, subtitle, capacity, luggage, name]: [string, string, number, number, string]
) => ({
  ...describe(title, subtitle, capacity, name),
  luggage,
});

const BLACKLANE_VEHICLES: Record<BlacklaneVehicleTypeEnum, ChauffeuredRideDetails> = {
  business_class: describeChauffeured('Business Class', 'Mercedes E-Class or similar', 3, 2, 'business'),
  electric_class: describeChauffeured('Electric Class', 'Mercedes EQE or similar', 3, 2, 'electric'),
  electric_sedan: describeChauffeured('Electric Sedan', 'Tesla Model S or similar', 3, 2, 'electric-sedan'),
  business_van: describeChauffeured('Business Van', 'Mercedes V-Class or similar', 5, 5, 'business-van'),
  sprinter_class: describeChauffeured('Sprinter Class', 'Mercedes Sprinter or similar', 12, 12, 'sprinter'),
  first_class: describeChauffeured('First Class', 'Mercedes S-Class or similar', 3, 2, 'first-class'),
};

/** By another type's name, two cars at two prices would read the same. The subtitle would describe the wrong car. */
const asUnknownType = <Details extends RideTypeDetails>(usual: Details, type?: string): Details => ({
  ...usual,
  title: type ? capitalizeAll(spellOutCode(type.toUpperCase())) : 'Private car',
  subtitle: '',
});

export const getLyftRideDetails = (rideType: LyftRideTypeEnum): RideTypeDetails =>
  LYFT_RIDES[rideType] ?? asUnknownType(LYFT_RIDES.lyft, rideType);
export const getBlacklaneVehicleDetails = (vehicle: BlacklaneVehicleTypeEnum): ChauffeuredRideDetails =>
  BLACKLANE_VEHICLES[vehicle] ?? asUnknownType(BLACKLANE_VEHICLES.business_class, vehicle);

/** In which order fares are listed. */
export const LYFT_RIDE_ORDER = Object.keys(LYFT_RIDES) as LyftRideTypeEnum[];
export const BLACKLANE_RIDE_ORDER = Object.keys(BLACKLANE_VEHICLES) as BlacklaneVehicleTypeEnum[];
