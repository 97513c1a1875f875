import { renewAccess } from '../state/sessions.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

const refresh = ({ data }: OperationRequest<{ refresh_token?: string }>, state: State) => renewAccess(state, data.refresh_token);

export const tokens: Operations = {
  'registration/user_refreshtoken': refresh,
};
