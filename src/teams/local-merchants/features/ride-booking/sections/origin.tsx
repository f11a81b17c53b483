/*
 * Turns a merchant's record into a pickup place and reports to the parent whether that place
 * passes validation, without drawing anything. The outer component loads the merchant and hands
 * its name, address and coordinates to the inner one. That one runs them through the schema and
 * sends the result back through a state setter. The outer component then passes this report on,
 * together with the query's loading and error flags.
 */
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import * as z from '@platform/validation/zod.ahead';
import { useState } from 'react';
import {
  checkValues,
  type FormStateReport,
  type PlaceValue,
  type SectionStateReport,
  useFormStateWatcher,
  useSectionWatcher,
} from '../form-state';

const originSchema = z.object({
  mainText: z.string(),
  secondaryText: z.string(),
  address: z.string().min(1, 'A valid pickup address is required'),
  lat: z.number().min(-90).max(90),
  lng: z.number().min(-180).max(180),
});

interface MerchantOriginFormProps {
  defaultLocation?: Partial<PlaceValue>;
  onChange?: (report: FormStateReport<PlaceValue>) => void;
}

/** Checks the restaurant as a pickup, which nobody types. Draws nothing. */
export function MerchantOriginForm({ defaultLocation, onChange }: MerchantOriginFormProps) {
  // Absent texts become '', so a place without an address fails with the schema's own message and
  // not with a type error.
  const { mainText = '', secondaryText = '', address = '', lat = 0, lng = 0 } = defaultLocation ?? {};
  useFormStateWatcher(checkValues(originSchema, { mainText, secondaryText, address, lat, lng }), onChange);
  return null;
}

interface Props {
  merchantId: string;
  onStateChange: (report: SectionStateReport<PlaceValue>) => void;
}

const LOADING_FAILED = { message: 'Failed to load merchant information' };

/** The pickup: the restaurant that the diner is at. Draws nothing. */
export function OriginForm({ merchantId, onStateChange }: Props) {
  const { data: merchant, isFetching, isError } = useGetMerchantQuery({ merchantId });
  const [form, setForm] = useState<FormStateReport<PlaceValue>>();
  // Stands above the early return, since hooks must run on every render. So the loading and error
  // flags are handed on even while no inner form is mounted.
  useSectionWatcher({ isLoading: isFetching, isError, error: LOADING_FAILED, form }, onStateChange);
  if (isFetching || isError || !merchant) return null;
  const { name, address = '', latitude, longitude } = merchant;
  return (
    <MerchantOriginForm
      defaultLocation={{ mainText: name, secondaryText: address, address, lat: latitude, lng: longitude }}
      onChange={setForm}
    />
  );
}
