import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { formatPoints } from '@core/services/format/amounts';
import { wait } from '@core/services/utilities/wait';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { ClickEventName, rakutenLog } from '../events';
import { useRequestLinkingSupportMutation } from '../requests';
import {
  getLinkAccountSheetFromStatus,
  isLinkingCompleteStatus,
  type LinkAccountVariant,
  type LinkingStatusId,
} from '../rules';
import {
  CUSTOMER_SUPPORT_SHEET_CONTENT,
  type CustomerSupportId,
  LINK_ACCOUNT_SHEET_CONTENT,
  LINKING_STATUS_SHEET_CONTENT,
} from '../texts';
import { useRakutenContext } from '../use-rakuten';
import { LinkAccountSheet } from './LinkAccountSheet';
import { type RakutenSheetId, useRakutenSheets } from './RakutenSheetsProvider';
import { Toolbar } from './Toolbar';

const WIDE = { size: 'large', behavior: 'fill' } as const;
const QUIET = { treatment: 'ghost', color: 'secondary', behavior: 'fill' } as const;
const BETWEEN_SHEETS_MS = 150;

function useNextSheet(id: RakutenSheetId) {
  const { openModal, closeModal } = useRakutenSheets();
  return async (next?: RakutenSheetId) => {
    closeModal(id);
    await wait(BETWEEN_SHEETS_MS);
    if (next) openModal(next);
  };
}

/** How linking ended. After a failure, support can be asked for help, unless the account turns out to be linked after all. */
function LinkingStatusSheet({ id }: { id: LinkingStatusId }) {
  const { refOf } = useRakutenSheets();
  const goOn = useNextSheet(id);
  const [request] = useRequestLinkingSupportMutation();
  const { run, isRunning, error, clearError } = useInlineTask('We couldn’t contact support. Please try again.');
  const { account } = useRakutenContext();
  const isLinked = isLinkingCompleteStatus(account.data?.accountLinkStatus);
  const outcome = isLinked && id !== 'linked-payment-set' ? 'linked' : id;
  const { title, description } = LINKING_STATUS_SHEET_CONTENT[outcome];
  const isRakutenFailure = outcome === 'linking-failed-rakuten';
  const hasFailed = isRakutenFailure || outcome === 'linking-failed-zelk';
  const welcomeOffer = account.data?.welcomeOffer;
  const retry = account.data && getLinkAccountSheetFromStatus(account.data.accountLinkStatus);

  async function contactSupport() {
    if (isRakutenFailure) rakutenLog('LinkingStatusSheet').click(ClickEventName.ContactRakutenSupportButtonPressed);
    await request(isRakutenFailure ? 'RAKUTEN' : 'ZELK').unwrap();
    await goOn(isRakutenFailure ? 'rakuten-support' : 'zelk-support');
  }
  return (
    <SheetPartial ref={refOf(id)} accessibilityLabel={title} onClosed={clearError}>
      <Toolbar content={title} />
      <Box gap="between-xl">
        <Secondary.Md>{description}</Secondary.Md>
        {outcome === 'linked' && welcomeOffer?.isEarned && (
          <Secondary.Md>{`We added ${formatPoints(welcomeOffer.points)} welcome points to your account.`}</Secondary.Md>
        )}
        {hasFailed ? (
          <Box gap="between-xs">
            <ErrorText>{error}</ErrorText>
            <Button
              {...WIDE}
              content={isRakutenFailure ? 'Contact Rakuten for me' : 'Contact Zelk support'}
              isLoading={isRunning}
              onPress={() => void run(contactSupport)}
            />
            {retry && (
              <Button {...QUIET} content="Try linking again" isDisabled={isRunning} onPress={() => goOn(retry)} />
            )}
          </Box>
        ) : (
          <Button {...WIDE} content="Start shopping" onPress={() => goOn()} />
        )}
      </Box>
    </SheetPartial>
  );
}

function CustomerSupportSheet({ id }: { id: CustomerSupportId }) {
  const { refOf, closeModal } = useRakutenSheets();
  const { title, description } = CUSTOMER_SUPPORT_SHEET_CONTENT[id];
  return (
    <SheetPartial ref={refOf(id)} accessibilityLabel={title}>
      <Toolbar content={title} />
      <Box gap="between-xl">
        <Secondary.Md>{description}</Secondary.Md>
        <Button {...WIDE} content="Done" onPress={() => closeModal(id)} />
      </Box>
    </SheetPartial>
  );
}

const idsOf = <Id extends string>(contents: Record<Id, unknown>) => Object.keys(contents) as Id[];

/** All sheets of the portal. A closed one draws nothing. */
export const RakutenSheets = () => (
  <>
    {idsOf<LinkAccountVariant>(LINK_ACCOUNT_SHEET_CONTENT).map((variant) => (
      <LinkAccountSheet key={variant} variant={variant} />
    ))}
    {idsOf<LinkingStatusId>(LINKING_STATUS_SHEET_CONTENT).map((id) => (
      <LinkingStatusSheet key={id} id={id} />
    ))}
    {idsOf<CustomerSupportId>(CUSTOMER_SUPPORT_SHEET_CONTENT).map((id) => (
      <CustomerSupportSheet key={id} id={id} />
    ))}
  </>
);
