import { type MerchantPageArgs, useMerchantPage } from '../../merchant-page/use-merchant-page';

export default function InlineMerchantPage({ onExplore, ...merchant }: MerchantPageArgs & { onExplore: () => void }) {
  return useMerchantPage({ ...merchant, variant: 'sheet' }, onExplore).content;
}
