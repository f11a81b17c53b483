export const ReplaceCardRoutes = ['Landing', 'CardSelection', 'Reason', 'Address', 'Confirm', 'Success'] as const;
export type ReplaceCardRoute = (typeof ReplaceCardRoutes)[number];

export const REPLACE_REASONS = {
  LOST: {
    value: 'LOST',
    label: 'Lost',
    description: "Your lost card will be deactivated and you'll receive a replacement with a new card number.",
  },
  STOLEN: {
    value: 'STOLEN',
    label: 'Stolen',
    description: "Your stolen card will be deactivated and you'll receive a replacement with a new card number.",
  },
} as const;

export const DELIVERY_OPTIONS = {
  STANDARD: { value: 'STANDARD', label: 'Standard', price: 'Free', fee: 0 },
  PRIORITY: { value: 'PRIORITY', label: 'Priority', price: '$10.00', fee: 10 },
  OVERNIGHT: { value: 'OVERNIGHT', label: 'Overnight', price: '$20.00', fee: 20 },
} as const;

export const CARD_DESIGNS = {
  matte: { value: 'vantor', cardDesign: 'STANDARD_PACKAGING', label: 'Matte', description: '', fee: 0 },
  mirror: { value: 'mirror', cardDesign: 'MIRROR', label: 'Mirror', description: '$50.00 fee', fee: 50 },
} as const;
