/** How a slot names its platform. Merchant records spell providers in other ways. */
export type ReservationPlatform = 'open_table' | 'sevenrooms';

export interface ReservationSlot {
  platform: ReservationPlatform | 'resy';
  /** With the restaurant's own offset: "2026-12-17T19:30:00-05:00". */
  time: string;
  /** The partner's page for this table, at this time and for this party. */
  bookingUrl: string;
  /** "default" for an ordinary table, else the kind: "high top". */
  tableType?: string;
}

export interface ReservationAvailability {
  available_slots: ReservationSlot[];
  metadata: { platform_capabilities: { [Platform in ReservationPlatform]?: boolean } };
}

/** "OpenTable", "Open Table" and "open_table" all become "opentable". */
export const normalizeBookingProviderName = (name?: string | null) => (name ?? '').toLowerCase().replace(/[\s_]/g, '');

/** The restaurant's own provider first; otherwise whichever platform has tables. */
export function selectPrimarySlotCarousel<Slot>(
  provider: string,
  isOpenTableCapable: boolean,
  isSevenRoomsCapable: boolean,
  openTableSlots: readonly Slot[],
  sevenRoomsSlots: readonly Slot[],
): { platform: ReservationPlatform; slots: readonly Slot[] } | undefined {
  const openTable = isOpenTableCapable &&
    openTableSlots.length > 0 && { platform: 'open_table' as const, slots: openTableSlots };
  const sevenRooms = isSevenRoomsCapable &&
    sevenRoomsSlots.length > 0 && { platform: 'sevenrooms' as const, slots: sevenRoomsSlots };
  if (provider === 'sevenrooms' && sevenRooms) return sevenRooms;
  return openTable || sevenRooms || undefined;
}

export type BookingContent =
  | { type: 'resy'; hasAvailability: boolean }
  | { type: 'none'; providerName: 'OpenTable' | 'SevenRooms' }
  | { type: 'slots'; platform: ReservationPlatform; slots: readonly ReservationSlot[] };

const DISPLAY_NAMES = { open_table: 'OpenTable', sevenrooms: 'SevenRooms' } as const;

/** What the reservation block shows. A missing answer counts as no free tables, and undefined shows nothing. */
export function getBookingContent(
  provider: string,
  availability: ReservationAvailability | undefined,
): BookingContent | undefined {
  if (provider === 'resy') {
    return { type: 'resy', hasAvailability: Boolean(availability?.available_slots.length) };
  }
  const isOpenTable = provider === 'opentable';
  const isSevenRooms = provider === 'sevenrooms';
  if (!availability) {
    if (!isOpenTable && !isSevenRooms) return undefined;
    return { type: 'none', providerName: isOpenTable ? 'OpenTable' : 'SevenRooms' };
  }
  const { open_table: canOpenTable = false, sevenrooms: canSevenRooms = false } =
    availability.metadata.platform_capabilities;
  if (!canOpenTable && !canSevenRooms) return undefined;
  const [openTableSlots, sevenRoomsSlots] = (['open_table', 'sevenrooms'] as const).map((platform) =>
    availability.available_slots.filter((slot) => slot.platform === platform),
  ) as [ReservationSlot[], ReservationSlot[]];
  if (openTableSlots.length + sevenRoomsSlots.length === 0) {
    const platform = canSevenRooms && (isSevenRooms || !canOpenTable) ? 'sevenrooms' : 'open_table';
    return { type: 'none', providerName: DISPLAY_NAMES[platform] };
  }
  const primary = selectPrimarySlotCarousel(provider, canOpenTable, canSevenRooms, openTableSlots, sevenRoomsSlots);
  return primary && { type: 'slots', ...primary };
}
