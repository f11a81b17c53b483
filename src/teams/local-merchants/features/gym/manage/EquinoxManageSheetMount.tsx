// TODO(gym): the manage sheet.
export default function EquinoxManageSheetMount(_props: { opensAtOnce?: boolean }) {
  return null;
}
