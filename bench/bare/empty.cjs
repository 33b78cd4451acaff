const Empty = (props) => props?.children ?? null;

// Under whatever name it is imported: a screen that draws nothing, a provider or a hook that does nothing.
module.exports = new Proxy({}, { get: () => Empty });
