// A page gets no push messages.
export {};
