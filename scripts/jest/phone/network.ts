import { request } from 'node:http';
import axios, { AxiosError, AxiosHeaders, type InternalAxiosRequestConfig } from 'axios';
import WebSocket from 'ws';

interface Question {
  method?: string;
  headers?: object;
  body?: string;
}

const send = (url: string, { method = 'GET', headers = {}, body }: Question) =>
  new Promise<{ status: number; headers: Record<string, string | string[]>; text: string }>((resolve, reject) => {
    const sent = request(url, { method, headers: { ...headers } }, (answer) => {
      let text = '';
      answer.setEncoding('utf8');
      answer.on('data', (part: string) => {
        text += part;
      });
      answer.on('end', () => resolve({ status: answer.statusCode ?? 0, headers: answer.headers as never, text }));
    });
    sent.on('error', reject);
    sent.end(body);
  });

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

async function adapter(config: InternalAxiosRequestConfig) {
  const { method, data: body } = config;
  const answer = await send(axios.getUri(config), {
    method: method?.toUpperCase(),
    headers: config.headers.toJSON(),
    body,
  }).catch(() => {
    throw new AxiosError('Network Error', AxiosError.ERR_NETWORK, config);
  });
  const { status } = answer;
  const headers = new AxiosHeaders(answer.headers as never);
  const response = { data: parsed(answer.text), status, statusText: '', headers, config };
  if (status < 300) return response;
  throw new AxiosError(`Status ${status}`, AxiosError.ERR_BAD_REQUEST, config, undefined, response);
}

/** A phone's network layer is native code. What the app asks for goes out by way of Node instead. */
export function connectByNode() {
  axios.defaults.adapter = adapter;
  globalThis.WebSocket = WebSocket as never;
  globalThis.fetch = (async (url: string, question: Question = {}) => {
    const { status, headers, text } = await send(url, question);
    const get = (name: string) => headers[name.toLowerCase()] ?? null;
    return { ok: status < 300, status, headers: { get }, text: async () => text, json: async () => JSON.parse(text) };
  }) as never;
}
