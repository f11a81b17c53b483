const LOGO_VARIANTS = ['logo', 'cobrand', 'logomark'] as const;

export type LogoVariant = (typeof LOGO_VARIANTS)[number];
export type LogoVariants = Partial<Record<LogoVariant, string>>;
export type LogoId = string | number | null | undefined;

export interface LogoSource {
  kind: 'dato' | 'static-property' | 'static-manager';
  variant?: LogoVariant;
  url: string;
}

export const hasValidLogoId = (id: LogoId) => String(id ?? '').trim() !== '';

export const buildDatoFallbackOrder = (requested: LogoVariant): LogoVariant[] => [
  requested,
  ...LOGO_VARIANTS.filter((variant) => variant !== requested),
];

interface LogoCandidates {
  requestedVariant: LogoVariant;
  propertyVariants?: LogoVariants;
  propertyManagerVariants?: LogoVariants;
  propertyId?: LogoId;
  propertyManagerId?: LogoId;
  propertyLogoUrl?: string;
  managerLogoUrl?: string;
}

/** The images to try in turn: the editors' logos of the property, then of its manager, then the static files. */
export function buildPropertyLogoSourceChain(candidates: LogoCandidates): LogoSource[] {
  const chain: LogoSource[] = [];
  function add(url: string | undefined, source: Omit<LogoSource, 'url'>) {
    if (url && !chain.some((known) => known.url === url)) chain.push({ ...source, url });
  }
  for (const variants of [candidates.propertyVariants, candidates.propertyManagerVariants]) {
    for (const variant of buildDatoFallbackOrder(candidates.requestedVariant)) {
      add(variants?.[variant], { kind: 'dato', variant });
    }
  }
  if (hasValidLogoId(candidates.propertyId)) add(candidates.propertyLogoUrl, { kind: 'static-property' });
  if (hasValidLogoId(candidates.propertyManagerId)) add(candidates.managerLogoUrl, { kind: 'static-manager' });
  return chain;
}
