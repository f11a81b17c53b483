export interface LicensePlate {
  /** Postal code. */
  state: string;
  plateNumber: string;
}

/** The member's account with the parking operator. */
export interface ParkingAccount {
  provider: 'METROPOLIS';
  phoneNumber?: string;
  licensePlates: LicensePlate[];
  /** The operator's page on which cars are removed. */
  manageUrl?: string;
}
