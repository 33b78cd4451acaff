/*
 * Sends a request to join an organization, using a template the caller may supply, and passes
 * onSent along to the request.
 */
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppDispatch } from '../../store/hooks';
import { Size } from '../../ui/layout/Spacer';
import { useRequestToJoin } from '../forms/useRequestToJoin';
import type { RequestToJoinRouteParams } from '../openOffline';
import { requestOrgJoin } from '../requestOrgJoin';
import { TemplateForm } from './TemplateForm';

type Props = RequestToJoinRouteParams & { onSent: () => void };

export function RequestToJoinForm({ orgId, customTemplate, onSent }: Props) {
  const dispatch = useAppDispatch();
  const { env } = useConfigContext().config;
  const form = useRequestToJoin(customTemplate, (values) => {
    // The org_id follows the spread, so it wins over a form value of that name. Without an orgId,
    // a GATE_ORG_ID of '42' gives 42.
    const body = { ...values, org_id: Number(orgId ?? env.GATE_ORG_ID) };
    return dispatch(requestOrgJoin(body, onSent));
  });
  return <TemplateForm form={form} gap={Size.XXXL} errorDescription={false} marksRequired />;
}
