/*
 * Provides the sign-up state that gym surfaces read from context: the member's standing, and the
 * actions that open a sheet, a class or the sign-up screen. Opening a class or connecting a
 * membership first needs the member details, then the outcome picks a sheet, a message or a way
 * out of the app. One `sheet` state decides which gym sheet is shown, while the manage sheet is
 * reached through a ref. It must be mounted inside the step and data providers, since `resetState`
 * clears both.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { useEquinoxMemberStatus } from '@core/features/gym/member-status';
import { getEquinoxLinkStatusVariant } from '@core/features/gym/rules';
import { EquinoxSignUpStateContext, type EquinoxSignUpStateValue } from '@core/features/gym/sign-up-state';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { askToSignIn, navigate } from '@core/services/navigation/navigation-ref';
import { wait } from '@core/services/utilities/wait';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { type ReactNode, Suspense, useRef, useState } from 'react';
import { addClassToCalendar } from '../class-calendar';
import { EQUINOX_FALLBACK_URL, getClassPressTarget, openEquinoxDeepLink } from '../class-press';
import { MEMBERSHIP_CONNECTED, showAlreadyMemberAlert } from '../links';
import type { GymSheet } from '../sheets/GymSheets';
import { useEquinoxSignUpData } from './sign-up-data';
import { setSignUpOrigin } from './sign-up-origin';
import { useEquinoxNavigation } from './step-navigation';
import { useIsSignedIn } from './use-is-signed-in';

/**
 * Both parts load their code when they are first rendered, so a screen that opens no sheet doesn't
 * pay for `GymSheets`.
 */
const GymSheets = lazyPart(() => import('../sheets/GymSheets'));
const EquinoxManageSheetMount = lazyPart(() => import('../manage/EquinoxManageSheetMount'));

/** A press on a class shows something by then, and the partner's app never opens over what the member does next. */
const LONGEST_WAIT_MS = 1000;

interface Props {
  mountManageSheet?: boolean;
  isActive?: boolean;
  merchant?: MerchantEntity;
  children: ReactNode;
}

export function EquinoxSignUpStateProvider({ mountManageSheet = true, isActive = true, merchant, children }: Props) {
  const dispatch = useAppDispatch();
  const isSignedIn = useIsSignedIn();
  const member = useEquinoxMemberStatus(isSignedIn, isActive);
  const { resetNavigation } = useEquinoxNavigation();
  const { resetData } = useEquinoxSignUpData();
  const manageSheet = useRef<{ open(): void } | null>(null);
  /** It was asked for before it was there. */
  const [opensManageSheet, setOpensManageSheet] = useState(false);
  // Undefined means that no sheet is open. Setting another one replaces the sheet that is there.
  const [sheet, setSheet] = useState<GymSheet>();
  const connecting = useTask();
  const openingClass = useTask();
  const addingClass = useTask();

  function openSignUp() {
    // Dispatched without a merchant too, which clears the club that an earlier sign-up left
    // behind. It comes before `navigate`, so the screen finds it when it mounts.
    dispatch(setSignUpOrigin(merchant));
    navigate('EquinoxSignUpScreen');
  }

  /** The member may have joined at the partner a moment ago, so the answer that is on screen isn't enough. */
  async function connectMembership() {
    // Compared with false on purpose: undefined means that the session is still being restored,
    // and such a member isn't sent to sign in.
    if (isSignedIn === false) {
      setSheet(undefined);
      return askToSignIn();
    }
    const details = await member.readAgain();
    if (!details) return showErrorBanner('We couldn’t check your Equinox membership. Try again in a moment.');
    const { linkStatus, equinoxMembershipInfo } = details;
    const variant = getEquinoxLinkStatusVariant(linkStatus, equinoxMembershipInfo?.membershipStatus);
    if (variant === 'linked') {
      setSheet(undefined);
      return showToast(MEMBERSHIP_CONNECTED);
    }
    // An open sheet stays behind the alert. The callback closes it before the sign-up screen
    // opens.
    if (variant === 'signup' || linkStatus === 'MULTIPLE_MEMBER_EMAIL_MATCHED') {
      return showAlreadyMemberAlert(linkStatus, () => {
        setSheet(undefined);
        openSignUp();
      });
    }
    // What is left, such as a PENDING link, goes on by email.
    setSheet({ name: 'email' });
  }

  async function openClass(classLink?: string | null) {
    // Settled details are used as they are, even when there are none. Otherwise the read races the
    // wait, and after 1000 ms `details` is undefined and the press goes on without them.
    const details = member.isMemberDetailsSettled
      ? member.memberDetails
      : await Promise.race([member.readAgain(), wait(LONGEST_WAIT_MS).then(() => undefined)]);
    const link = classLink || EQUINOX_FALLBACK_URL;
    // While nothing is known of the membership, the partner's own app is the safe way on.
    const target = details || isSignedIn === false ? getClassPressTarget(details) : 'redirect';
    // Not awaited, as the deep link deals with its own failures: it tries the website next and
    // then warns.
    if (target === 'partner-app') void openEquinoxDeepLink(link);
    else
      setSheet(target === 'signup' ? { name: 'signup', isForClass: true } : { name: 'appRedirect', classLink: link });
  }

  const value: EquinoxSignUpStateValue = {
    ...member,
    openSignUp,
    openSignUpSheet: () => setSheet({ name: 'signup' }),
    openEditSheet: (name) => setSheet({ name }),
    openCreditSheet: () => setSheet({ name: 'credit' }),
    openPass: () => setSheet({ name: 'pass' }),
    connectMembership: () => void connecting.run(connectMembership),
    isConnecting: connecting.isRunning,
    // The ref is empty until the sheet has mounted. A request before that sets the flag, which
    // mounts the sheet if needed and tells it to open at once.
    openManageSheet: () => (manageSheet.current ? manageSheet.current.open() : setOpensManageSheet(true)),
    openClass: (classLink) => void openingClass.run(() => openClass(classLink)),
    addClassToCalendar: (item) => void addingClass.run(() => addClassToCalendar(item)),
    resetState() {
      resetNavigation();
      resetData();
    },
    registerManageSheetRef: (mounted) => {
      manageSheet.current = mounted;
    },
  };

  // The sheets are inside the context, so they can use the same sign-up. The children are outside
  // `Suspense` and stay on screen while the code of a sheet loads.
  return (
    <EquinoxSignUpStateContext value={value}>
      {children}
      <Suspense fallback={null}>
        {sheet && <GymSheets sheet={sheet} onClosed={() => setSheet(undefined)} />}
        {(mountManageSheet || opensManageSheet) && <EquinoxManageSheetMount opensAtOnce={opensManageSheet} />}
      </Suspense>
    </EquinoxSignUpStateContext>
  );
}
