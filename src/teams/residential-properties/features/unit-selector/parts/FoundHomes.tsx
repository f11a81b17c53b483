import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { titleUnit } from '@core/features/residence/address';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { connectToUnitV2 } from '@core/features/unit-connection/actions';
import { getUnitsByUserContacts } from '@core/features/unit-connection/lookups';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { selectUserUnits } from '@core/features/unit-connection/state';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { type ReactNode, useState } from 'react';
import { useSelector } from 'react-redux';
import { describeHomeSwitch, useStayingPayments } from '../../../parts/home-switch';

export const describeUnit = ({ propertyName, unitName }: SwitcherUnit) =>
  [propertyName, unitName && titleUnit(unitName)].filter(Boolean).join(' · ');

interface Props {
  onConnected?: () => void;
  /** What stands below. It waits for the answer, which would push it away from under the finger. */
  children: ReactNode;
}

/** Units of partner properties whose records match the member's contact details, and that aren't connected yet. */
export function FoundHomes({ onConnected, children }: Props) {
  const dispatch = useAppDispatch();
  const known = useSelector(selectUserUnits)
    .filter(isConnectedUnit)
    .map(({ uuid }) => uuid);
  // Asked once: an answer that came after a home was removed would push the buttons away from under the finger.
  const { answer, isAsking: isSearching } = useLatestAnswer({}, () => dispatch(getUnitsByUserContacts()).unwrap(), {
    pause: 0,
  });
  const isWaiting = useBriefWait(isSearching);
  const currentHome = useSelector(selectResidentUnit);
  const stayingPayments = useStayingPayments();
  // With the question as it came up: the answer changes the current home while the dialog closes.
  const [chosen, setChosen] = useState<{ unit: SwitcherUnit; question: string }>();
  const [isAsking, setAsking] = useState(false);
  const connection = useInlineTask('We couldn’t add this home. Please try again.');
  const found = (answer ?? []).filter(({ uuid }) => !known.includes(uuid));
  if (isWaiting) return <LoadingRows count={2} />;
  if (found.length === 0) return children;

  function ask(unit: SwitcherUnit) {
    connection.clearError();
    const home = [unit.address, describeUnit(unit)].filter(Boolean).join(' · ');
    const change = describeHomeSwitch(currentHome, unit.uuid, stayingPayments);
    setChosen({ unit, question: [home, change].filter(Boolean).join('. ') });
    setAsking(true);
  }

  async function connect() {
    if (!chosen || !isAsking) return;
    const { uuid: unitUuid, residentId } = chosen.unit;
    await dispatch(connectToUnitV2({ unitUuid, residentId })).unwrap();
    setAsking(false);
    onConnected?.();
  }

  return (
    <>
      <RowGroup title="Is this your home?">
        {found.map((unit) => (
          <LinkRow
            mask
            key={`${unit.uuid}/${unit.residentId}`}
            icon="house-regular"
            title={unit.address ?? unit.propertyName ?? 'Your home'}
            note={describeUnit(unit)}
            onPress={() => ask(unit)}
          />
        ))}
      </RowGroup>
      <ConfirmDialog
        show={isAsking}
        title="Confirm your home"
        text={chosen?.question}
        error={connection.error}
        action={{ label: 'Confirm home', isLoading: connection.isRunning, onPress: () => void connection.run(connect) }}
        onClose={() => setAsking(false)}
      />
      {children}
    </>
  );
}
