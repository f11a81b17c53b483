export interface Residency {
  propertyUuid: string;
  residentUuid: string;
}

export interface AwayNotice {
  body: string;
  startDate: string;
  endDate: string;
  allowPmUnitAccess: boolean;
  deliverMailToUnit: boolean;
  deliverPackagesToUnit: boolean;
}
export type StoredAwayNotice = AwayNotice & { id: string };

export interface GuestAccessRecurrence {
  pattern: 'DAILY' | 'WEEKLY';
  daysOfWeek?: string[];
  interval?: number;
  endDate?: string;
  endAfterCount?: number;
}

export interface GuestAuthorizationRequest {
  guestName: string;
  guestEmail: string;
  hasKeyAccess: boolean;
  accessStartDate: string;
  accessEndDate: string;
  accessStartTime?: string;
  accessEndTime?: string;
  recurrence?: GuestAccessRecurrence;
  notes?: string;
}
export type GuestAuthorization = GuestAuthorizationRequest & { id: string; createdAt: string };

export interface PropertyDocument {
  id: string;
  name: string;
  description?: string;
  createdAt: string;
}

export interface ResidentPackage {
  id: string;
  status: string;
  availableTime?: string;
  createTime: string;
  trackingCarrier?: string;
  trackingNumber?: string;
  sender?: { name?: string; companyName?: string };
  imageUrl?: string;
  enteredByName?: string;
  pickupLocation?: string;
  pickedUpTime?: string;
  pickedUpByName?: string;
}

export interface ServiceRequest {
  serviceRequestId: string;
  externalServiceRequestId?: string;
  briefDescription: string;
  fullDescription?: string;
  priority?: string;
  category?: string;
  subCategory?: string;
  status?: string;
  createdAt: string;
  lastSyncTime?: string;
  completedAt?: string;
  hasPermissionToEnter?: boolean;
  accessNotes?: string;
}
