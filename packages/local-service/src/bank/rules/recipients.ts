/*
 * Keeps the recipients a business pays and the methods by which each is paid. Methods live inside
 * their recipient, so deleting a recipient takes them along, while changing or deleting a method
 * searches through all recipients. New and changed methods pass the same check of bank details.
 * Input is checked before anything is changed, so a refusal leaves the list as it was.
 */
import { toDeliveryMethod, toRecipient } from '../answers/recipients';
import type { AddressInput, Mutation, UpdateTransferDeliveryMethodInput } from '../api.generated';
import type { BankBusiness, Recipient } from '../BankBusiness';
import { newId } from '../ids';
import { answerMutation, once, Refusal } from './refusals';

const NO_RECIPIENT = new Refusal('This recipient doesn’t exist.', ['transferRecipientId']);
const NO_METHOD = new Refusal('This payment method doesn’t exist.', ['transferDeliveryMethodId']);

/** Nine digits, the last of which proves the others. */
function isRoutingNumber(text: string) {
  // For "123456780" the weighted sum is 3+14+3+12+35+6+21+56+0 = 150, which ends in 0, so the
  // number holds. With a 9 at the end it is 159, and is refused.
  const weights = [3, 7, 1, 3, 7, 1, 3, 7, 1];
  const sum = weights.reduce((total, weight, index) => total + weight * Number(text[index]), 0);
  // The pattern is needed besides the sum, which looks at the first nine characters only and would
  // miss a longer text. Nine zeros add up to 0 and would pass, so they are ruled out by name.
  return /^\d{9}$/.test(text) && text !== '000000000' && sum % 10 === 0;
}

/** The first part that an address lacks, and without which no wire arrives. */
export const missingPart = (address: AddressInput | null | undefined) =>
  (['address1', 'city', 'province', 'zip'] as const).find((part) => !address?.[part].trim());

type MethodInput = Omit<UpdateTransferDeliveryMethodInput, 'transferDeliveryMethodId'>;

function problemWith(
  { withheld }: BankBusiness,
  { accountNumber, routingNumber, kind, address }: MethodInput,
) {
  if (!isRoutingNumber(routingNumber))
    return new Refusal('Enter a valid routing number.', ['routingNumber']);
  if (!/^\d{4,17}$/.test(accountNumber))
    return new Refusal('Enter a valid account number.', ['accountNumber']);
  // ACH needs no more than the two numbers. What follows applies to wires.
  if (kind === 'US_ACH') return undefined;
  if (withheld.has('WIRE_TRANSFER')) return new Refusal('Wires aren’t available.', ['kind']);
  const missing = missingPart(address);
  // The path names the exact field, such as address and zip. Without any address, address1 is the
  // first part missing.
  return missing && new Refusal('A wire needs the recipient’s address.', ['address', missing]);
}

/**
 * Picks the fields to store, so that ids and other parts of the input don't end up in a method.
 */
const factsOf = ({ kind, accountNumber, routingNumber, address }: MethodInput) => ({
  kind,
  accountNumber,
  routingNumber,
  address,
});

/** Whom the business pays, and how. */
export const recipientRules = (business: BankBusiness) => {
  const { recipients } = business;
  const find = (wanted: string) => recipients.find(({ id }) => id === wanted);
  // A method's id is enough to find it; the caller needn't name the recipient.
  const findMethod = (wanted: string) =>
    recipients.flatMap(({ methods }) => methods).find(({ id }) => id === wanted);

  return {
    createTransferRecipient: ({ input: { clientMutationId, name, nickname, recipientType } }) =>
      once(business, 'createTransferRecipient', clientMutationId, () => {
        // A name of blanks alone is refused; otherwise it is stored without the blanks around it.
        if (!name.trim()) return new Refusal('Enter a name.', ['name']);
        const recipient: Recipient = {
          id: newId(),
          name: name.trim(),
          nickname: nickname ?? null,
          type: recipientType,
          methods: [],
        };
        recipients.push(recipient);
        return { transferRecipient: toRecipient(recipient) };
      }),

    updateTransferRecipient: ({ input }) =>
      answerMutation(() => {
        const recipient = find(input.transferRecipientId);
        if (!recipient) return NO_RECIPIENT;
        if (!input.name.trim()) return new Refusal('Enter a name.', ['name']);
        recipient.name = input.name.trim();
        recipient.type = input.recipientType;
        // Left out when it stays, null when it goes.
        if (input.nickname !== undefined) recipient.nickname = input.nickname;
        return { transferRecipient: toRecipient(recipient) };
      }),

    deleteTransferRecipient: ({ input }) =>
      once(business, 'deleteTransferRecipient', input.clientMutationId, () => {
        const recipient = find(input.transferRecipientId);
        if (!recipient) return NO_RECIPIENT;
        // The recipient was just found in this list, so indexOf can't give -1, which would remove
        // the last one instead.
        recipients.splice(recipients.indexOf(recipient), 1);
        return { transferRecipient: toRecipient(recipient) };
      }),

    createTransferDeliveryMethod: ({ input }) =>
      once(business, 'createTransferDeliveryMethod', input.clientMutationId, () => {
        const recipient = find(input.transferRecipientId);
        if (!recipient) return NO_RECIPIENT;
        const problem = problemWith(business, input);
        if (problem) return problem;
        const method = { id: newId(), ...factsOf(input) };
        recipient.methods.push(method);
        return { transferDeliveryMethod: toDeliveryMethod(method) };
      }),

    updateTransferDeliveryMethod: ({ input }) =>
      answerMutation(() => {
        const method = findMethod(input.transferDeliveryMethodId);
        if (!method) return NO_METHOD;
        const problem = problemWith(business, input);
        if (problem) return problem;
        // Changes the method in place, so its id and its recipient stay. An address that is left
        // out overwrites the old one with undefined.
        Object.assign(method, factsOf(input));
        return { transferDeliveryMethod: toDeliveryMethod(method) };
      }),

    deleteTransferDeliveryMethods: ({ input: { transferDeliveryMethodIds: ids } }) =>
      answerMutation(() => {
        const methods = ids.map(findMethod);
        // All or nothing: one unknown id refuses the whole request before any method is removed.
        if (methods.includes(undefined)) return NO_METHOD;
        for (const recipient of recipients)
          recipient.methods = recipient.methods.filter(({ id }) => !ids.includes(id));
        // The answer uses the methods found before the removal. The empty list is there for the
        // type alone, since undefined was ruled out above.
        return {
          transferDeliveryMethods: methods.flatMap((method) =>
            method ? toDeliveryMethod(method) : [],
          ),
        };
      }),
  } satisfies Partial<Mutation>;
};
