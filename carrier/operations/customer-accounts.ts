/*
 * Lists, checks, links and removes the express accounts of a user. Links are read and written
 * under the signed-in user's id, while a mere check of a number needs no user. A bad number comes
 * back as an `error` field in an ordinary reply, not as a refusal.
 */
import { accountsOf, addAccount, faultOf, isLinked, isOfAnother, removeAccount } from '../state/customer-accounts.ts';
import type { State } from '../state/state.ts';
import { accountOf } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';

type Asked = OperationRequest<{ accNo: string }>;

const userAccNos = ({ user }: OperationRequest, state: State) => accountsOf(state, user()._id);

const validateAndAdd = ({ data, user }: Asked, state: State) => {
  const { _id, countryCd } = accountOf(state, user());
  // The number's own fault comes first; only a number without one is looked up among other users'
  // accounts. Nothing is linked unless both checks pass.
  const error = faultOf(data.accNo) ?? (isOfAnother(state, _id, data.accNo) ? '10006' : undefined);
  return error ? { error } : { ...addAccount(state, _id, data.accNo), active: 'Y', ...payerOf(countryCd) };
};

/** Anybody may ask, also about the account of another payer, of which less is told. */
const validateCustomerExpressAcc = (request: OperationRequest<{ accNo: string; isValidate: boolean }>, state: State) => {
  const { accNo, isValidate } = request.data;
  // Without isValidate the request takes the path that links the account, and that one needs a
  // signed-in user.
  if (!isValidate) return validateAndAdd(request, state);
  const error = faultOf(accNo);
  // Spreading `false` adds nothing, so `active` is missing for a number that isn't linked. The
  // payer's country is fixed here, whatever the account.
  return error ? { error } : { ...(isLinked(state, accNo) && { active: 'Y' }), ...payerOf('BE') };
};

/** The first that can pay. */
const userValidExpressAccNo = ({ user }: OperationRequest, state: State) => {
  const { _id, countryCd } = accountOf(state, user());
  const account = accountsOf(state, _id).find(({ isLocalImp }) => isLocalImp === 'Y');
  // A user without such an account gets an empty record, not an error.
  return account ? { accNo: account.accNo, ...payerOf(countryCd) } : {};
};

const deleteCustomerAccNo = ({ data, user }: OperationRequest<{ _id: string }>, state: State) => removeAccount(state, user()._id, data._id);

const payerOf = (countryCd: string) => ({ accountType: 'DTP', spAccntCtryCd: countryCd, pyAccntCtryCd: countryCd });

export const customerAccountOperations: Operations = {
  'registration/userAccNos': userAccNos,
  'registration/validateAndAddCustomerAccNo': validateAndAdd,
  'registration/validateAndAddCustomerAccNoForPickup': validateAndAdd,
  'registration/validateCustomerExpressAcc': validateCustomerExpressAcc,
  'registration/userValidExpressAccNo': userValidExpressAccNo,
  'registration/deleteCustomerAccNo': deleteCustomerAccNo,
};
