import type { ReactNode } from 'react';
import { PdpFrame } from './parts/PdpFrame';
import { type MerchantPageArgs, useMerchantPage } from './use-merchant-page';

interface Props extends MerchantPageArgs {
  /** Leads to other merchants from a page without one. */
  onExplore: () => void;
  /** The way out of a screen, which floats over the content. */
  renderHeader?: (topInset: number) => ReactNode;
}

/** The merchant page, as a screen or inside a sheet. A sheet scrolls it and has its own toolbar. */
export default function SharedPdpContent({ onExplore, renderHeader, ...args }: Props) {
  const page = useMerchantPage(args, onExplore);
  return args.variant === 'sheet' ? page.content : <PdpFrame {...page} renderHeader={renderHeader} />;
}
