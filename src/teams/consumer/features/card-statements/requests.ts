import { type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import type { LocalFile } from '@platform/file-picker/types';
import { savePdf } from '@platform/pdf';

export const { useGetStatementFileQuery, useLazyGetStatementFileQuery } = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    /** Saves the document on the device, so that the cache holds its address and not its bytes. */
    getStatementFile: build.query<LocalFile, CardArgs & { statementId: string }>({
      async queryFn({ cardId, statementId }, _api, _options, baseQuery) {
        const url = path`/zelk-card/cards/${cardId}/account/statements/${statementId}/document`;
        const { data, error } = await baseQuery({ ...cardRequest('get', url), responseType: 'arraybuffer' });
        if (error) return { error };
        return savePdf(data as ArrayBuffer, `Zelk Card statement ${statementId}`).then(
          (file) => ({ data: file }),
          () => ({ error: { code: 'PARSING_ERROR', message: 'The statement could not be saved as a PDF' } }),
        );
      },
    }),
  }),
});
