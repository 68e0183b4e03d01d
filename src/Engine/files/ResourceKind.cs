/*
 * Selects which extensions Resources tries for a path, in order.
 */
namespace Engine;

public enum ResourceKind { Any, Text, Picture, Sound, Font, Document, StyleSheet, Bytes, Template, Shader, Model }
