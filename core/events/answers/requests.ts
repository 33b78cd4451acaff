import type { ApiCallAction } from '../../api/requestActions';
import type { AnswerType } from '../../tables/answers';

export const answersLoad = (id: number, type: AnswerType) => `answers ${id} ${type}`;

export const listAnswers = (id: number, type: AnswerType, currentPage = 1): ApiCallAction => ({
  url: '/event/answers',
  method: 'GET',
  params: { id, type, page: currentPage > 1 ? currentPage : undefined },
  types: { success: 'ADD_ANSWERS', error: 'ANSWERS_LOADING_ERROR' },
  meta: { load: answersLoad(id, type), of: id, type, currentPage },
});

export const resetAnswers = (id: number) => ({ type: 'RESET_ANSWERS', meta: { of: id } });
