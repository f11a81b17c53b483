import { path } from '@core/services/network/path';
import { type ConciergeThunk, zelkConciergeApi } from './api';
import { undoOnFailure } from './optimistic';

// Calls for the administrators of a merchant group. No member screen uses them.

interface Banners {
  banners: { id: string }[];
}

interface EscalationContacts {
  groups: { id: string; merchantCatalogGroupId: string; merchantId: string; userIds: string[] }[];
}

interface OneMerchant {
  conciergeId: string;
  merchantId: string;
}

type ActivityLogFilter = Partial<
  Record<'limit' | 'offset', number> &
    Record<'actionType' | 'startDate' | 'endDate' | 'outcome' | 'customerHandle' | 'conversationType', string>
>;

const contactsPath = ({ conciergeId, merchantId }: OneMerchant) =>
  path`/concierges/${conciergeId}/escalation-contacts/${merchantId}`;

export const adminApi = zelkConciergeApi.injectEndpoints({
  endpoints: (build) => ({
    getBanners: build.query<Banners, void>({ query: () => '/banners' }),

    dismissBanner: build.mutation<unknown, { bannerId: string }>({
      query: ({ bannerId }) => ({ url: path`/banners/${bannerId}/dismiss`, method: 'post' }),
      async onQueryStarted({ bannerId }, { dispatch, queryFulfilled }) {
        await undoOnFailure(queryFulfilled, dispatch(removeBanner(bannerId)));
      },
    }),

    listMerchantEscalationContacts: build.query<EscalationContacts, { conciergeId: string }>({
      query: ({ conciergeId }) => path`/concierges/${conciergeId}/escalation-contacts`,
      providesTags: ['EscalationContacts'],
    }),

    updateMerchantEscalationContacts: build.mutation<unknown, OneMerchant & { body: { userIds: string[] } }>({
      query: (args) => ({ url: contactsPath(args), method: 'put', body: args.body }),
      async onQueryStarted({ conciergeId, merchantId, body: { userIds } }, { dispatch, queryFulfilled }) {
        const edit = editContacts(conciergeId, ({ groups }) => {
          const group = groups.find((candidate) => candidate.merchantId === merchantId);
          if (group) group.userIds = userIds;
          else groups.push({ id: `optimistic-${merchantId}`, merchantCatalogGroupId: '', merchantId, userIds });
        });
        await undoOnFailure(queryFulfilled, dispatch(edit));
      },
      invalidatesTags: ['EscalationContacts'],
    }),

    deleteMerchantEscalationContacts: build.mutation<unknown, OneMerchant>({
      query: (args) => ({ url: contactsPath(args), method: 'delete' }),
      async onQueryStarted({ conciergeId, merchantId }, { dispatch, queryFulfilled }) {
        const edit = editContacts(conciergeId, (data) => {
          data.groups = data.groups.filter((group) => group.merchantId !== merchantId);
        });
        await undoOnFailure(queryFulfilled, dispatch(edit));
      },
    }),

    getActivityLog: build.query<unknown, ActivityLogFilter>({
      query: (filter) => ({
        url: '/portal-gateway/v1/crm/merchant-groups/concierge/activity-log',
        absoluteUrl: true,
        params: Object.fromEntries(
          Object.entries(filter).flatMap(([name, value]) => (value === undefined ? [] : [[name, String(value)]])),
        ),
      }),
    }),
  }),
});

function removeBanner(bannerId: string): ConciergeThunk<{ undo(): void }> {
  return (dispatch) =>
    dispatch(
      adminApi.util.updateQueryData('getBanners', undefined, (data) => {
        data.banners = data.banners.filter(({ id }) => id !== bannerId);
      }),
    );
}

function editContacts(conciergeId: string, edit: (data: EscalationContacts) => void): ConciergeThunk<{ undo(): void }> {
  return (dispatch) => dispatch(adminApi.util.updateQueryData('listMerchantEscalationContacts', { conciergeId }, edit));
}
