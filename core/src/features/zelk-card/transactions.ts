/*
 * Reads card transactions for display and reshapes them into items of the points activity, so both
 * kinds can share one list.
 */
import type { CardTransaction } from '@core/features/zelk-card/types';
import { TransactionStatusDto } from '@core/features/zelk-card/vocabulary';

export const isPendingTransaction = ({ status }: CardTransaction) => status === TransactionStatusDto.PENDING;

/**
 * `||` also passes over an empty `updatedAt`.
 */
export const timeOf = ({ updatedAt, createdAt }: CardTransaction) => updatedAt || createdAt;

/** The transaction as an item of the points activity. */
export function formatTransaction(transaction: CardTransaction) {
  // The amount keeps its sign, negative for a payment or credit, and the points are fixed at 0.
  // One status fills `activity`, `viewState` and `pointState`.
  const { transactionId, status, amount, merchant, description, type } = transaction;
  // Credits are not payments here, so they get the card's icon and category like purchases.
  const isPayment = type === 'PAYMENT';
  return {
    uuid: transactionId,
    activity: status,
    transactionAmount: amount.amount,
    rawTitle: merchant?.rawName,
    title: merchant?.name || description,
    categoryIcon: isPayment ? 'bank-regular' : 'zelk-card-regular',
    categoryIconUrl: process.env.EXPO_PUBLIC_CARD_ICON_URL,
    category: isPayment ? 'PAYMENT' : 'ZELK_MC',
    totalPoints: 0,
    viewState: status,
    categoryTheme: { name: 'Category/Content/Other', contentColor: '#686A6C', contentColorInverse: '#A4A6A8' },
    pointState: status,
    benefits: [],
    displayBenefits: false,
    datetime: timeOf(transaction),
  };
}
